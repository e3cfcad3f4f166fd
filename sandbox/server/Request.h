#pragma once

#include <string_view>
#include <vector>

#include "sandbox/server/features/Progress.h"

namespace fern::sandbox {

class World;

// One request while it is answered. What a handler changes in the player's record is saved before the answer goes out.
struct Request {
    World& world;
    Player& player;
    const ContentFiles& content;
    const Value& data;
    std::int64_t now;  // server time in seconds
    // When the player may have asked for it. A request has no time of its own, and waits while an earlier answer is
    // late: offers, prices and waits count as the game showed them then.
    std::int64_t askedAt;
    std::string lines = {};
    std::string sender = {};  // the id that the game has named, which may lead to an account
    bool isFree = false;      // work that a visitor has paid for

    void say(std::string_view message, const Value& arguments = Value::object());
    // Books the rewards and lets them fall on a tile {column, row}, on a point {x, y}, or in the middle of the screen.
    void drop(const Value& rewards, std::string_view source, const Value& place = {});

    // An action that quests and achievements may ask for, as the game reports it. Resources count by themselves.
    void count(std::string_view type, const Value& id, int amount = 1) { countAction(player, type, id, amount); }
    void countForFriend(std::string_view type, const Value& id) { countAction(player, type, id, 1, true); }
    void countHeroWork(const Value& heroId, const Value& productionId) {
        sandbox::countHeroWork(player, heroId, productionId);
    }

    // Copies an argument into the player's state.
    void keep(std::string_view argument, std::string_view member) { player.state().set(member, data[argument]); }

    int column() const { return data["column"].toInt(-1); }
    int row() const { return data["row"].toInt(-1); }
};

// How a request is answered, by its group and its action. A request without an entry gets an empty answer, and
// the server complains.
struct Rule {
    std::string_view group;
    std::string_view action;
    void (*answer)(Request& request);
};

// For requests that change nothing which the server keeps.
inline void accept(Request&) {}

using Rules = std::vector<Rule>;

const Rule* findRule(std::string_view group, std::string_view action);  // null when there is none

}  // namespace fern::sandbox
