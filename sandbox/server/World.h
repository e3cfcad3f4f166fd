#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>

#include "sandbox/server/features/NewsCentre.h"
#include "sandbox/server/Mailbox.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/SaveFolder.h"
#include "sandbox/server/ServerSettings.h"

namespace fern::sandbox {

struct Answer {
    std::string lines;
    // A long-poll waits for messages instead.
    bool waits = false;
    std::string player = {};
    std::string session = {};
    std::string action = {};  // that it answers
};

// The players, their sessions and the rules. Lives on one thread.
class World {
public:
    World(const ServerSettings& settings, std::string contentAddress, std::function<void(const std::string&)> complain);

    // A client speaks on this connection, whatever it says.
    void hear(int connection);
    Answer answer(std::string_view envelope);
    void sent(const Answer& answer);        // is on its way, so the game stops waiting for it
    void hearAside(const Value& envelope);  // without a session, and without an answer
    // The messages for a waiting long-poll; nothing while there are none.
    std::optional<std::string> pushes(const Answer& poll, int connection, const std::function<bool(int)>& isOpen);

    // Sends a message to everyone who plays, and books what it gives.
    void push(const Value& message);
    bool hasPushes() const;  // for who came last; the others may have closed their games

    // Sets members of a player's state, also of one who has not come yet.
    void change(const std::string& player, const Value& members);

    // Anybody's record: one who plays here, one of the table "people", or else a newcomer. An id that was bound to a
    // social account leads to that account's village. What a request changes in any of them is saved with it.
    Player& player(const std::string& id);
    bool knows(const std::string& id);     // has a village
    std::vector<std::string> playerIds();  // one for each village
    // Books a transaction, and tells the player of it if they are playing.
    void transact(Player& receiver, const Value& transaction);
    // From now on the player is the account, with the village that they bring along or with the one that it has.
    void bindToAccount(Player& player, const std::string& accountId, bool bringsVillage);

    std::optional<std::string> answerNews(std::string_view form);  // nothing for a stranger

    NewsCentre& news() { return news_; }
    const std::string contentAddress;

private:
    struct Session {
        std::string id;
        int number = 0;
        Mailbox mailbox;
        bool hasListened = true;   // since its last request
        std::int64_t askedAt = 0;  // when it made the last request that had not waited
    };
    std::int64_t askedAt(Session& session) const;

    void openSession(Request& request);
    void carryOut(Request& request, const Value& envelope);
    void bookUnasked(const std::string& playerId, void (*book)(Request& request));
    Player& load(const std::string& id);
    template<class Change>
    void saving(const Change& change);

    ContentFiles content_;
    const std::function<void(const std::string&)> complain_;
    SaveFolder files_;
    const std::string beginning_;
    const Value newcomer_;
    std::map<std::string, std::unique_ptr<Player>> players_;
    std::set<std::string> touched_;            // since the last saving
    std::map<std::string, Session> sessions_;  // by player
    int lastSession_ = 0;
    NewsCentre news_{*this, content_};
};

}  // namespace fern::sandbox
