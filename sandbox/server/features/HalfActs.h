#pragma once

#include "sandbox/server/Request.h"

// Some acts take two requests, and the link may break between them. So the first one is only noted in the player's
// record, and booked when the second comes. If a new state is sent before that, the player is as before the act. A
// potion whose effect is in no state waits likewise until its answer has left.
namespace fern::sandbox {

// An act goes by the action of its first request.
void noteFirst(Request& first, std::string_view act);
void bookFirst(Request& second, std::string_view act, void (*book)(Request& first));  // as often as it was noted
bool isHalfDone(const Player& player, std::string_view act);
void forgetHalfActs(Player& player);

}  // namespace fern::sandbox
