#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

// What the game does when its server says something. The data has the form that `MessageForms.cpp` asks for, but
// the tiles and objects that it names may not exist.
namespace fern {

struct MessageHandler {
    std::string_view message;
    void (*handle)(const Value& data);
};

extern const std::vector<MessageHandler> sessionHandlers;  // session, log-in, refusals, updates
extern const std::vector<MessageHandler> stateHandlers;    // the player's state and the content
extern const std::vector<MessageHandler> villageHandlers;  // rewards, land, creatures, what stands on the map
extern const std::vector<MessageHandler> playerHandlers;   // friends, rankings, notifications, purchases
extern const std::vector<MessageHandler> windowHandlers;   // what may open a window

// Gifts, purchases and acts of friends from outside the game.
void updateTransactions(const Value& data);

}  // namespace fern
