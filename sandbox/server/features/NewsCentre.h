#pragma once

#include <map>
#include <optional>
#include <string>

#include "sandbox/server/Player.h"

namespace fern::sandbox {

class World;

// Every player's inbox of requests and gifts. A granted ask becomes a gift for who asked, a taken gift a transaction,
// an accepted invitation two neighbours. People whom nobody plays say yes at once.
class NewsCentre {
public:
    NewsCentre(World& world, const ContentFiles& content) : world_(world), content_(content) {}

    std::string tokenOf(const Player& player);  // good for as long as the server runs
    // A form that the game has posted; nothing when its token is nobody's.
    std::optional<std::string> answer(std::string_view form);
    void addRequest(Player& sender, Player& receiver, const Value& variables);
    void addRequests(Player& sender, const Value& variables);  // for its "receiversIDs"

private:
    Value inboxOf(Player& player);
    void put(Player& receiver, const Player& sender, Value entry);
    void accept(Player& player, const Value& entry, const Value& userName);

    World& world_;
    const ContentFiles& content_;
    std::map<std::string, std::string> owners_;  // by token
};

}  // namespace fern::sandbox
