#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

// What the game does when its server says something. Handlers trust nothing that a message names: tiles, rows and
// objects may not exist, and members may be missing or of any kind.
namespace fern {

struct MessageHandler {
    std::string_view message;
    void (*handle)(const Value& data);
};

extern const std::vector<MessageHandler> sessionHandlers;  // session, log-in, refusals, updates
extern const std::vector<MessageHandler> stateHandlers;    // the player's state and the content
extern const std::vector<MessageHandler> villageHandlers;  // rewards, land, creatures, what stands on the map
extern const std::vector<MessageHandler> playerHandlers;   // friends, rankings, news, purchases

// Gifts, purchases and acts of friends from outside the game.
void updateTransactions(const Value& data);

}  // namespace fern
