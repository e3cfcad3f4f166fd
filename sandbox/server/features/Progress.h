#pragma once

#include <string_view>

#include "sandbox/server/Player.h"

namespace fern::sandbox {

// The game sends no progress of quests and achievements, so the server counts it from the actions that it books. Each
// requirement is kept in a `status` as {type, object, count}, with what is still missing; what else the counting needs
// stands beside that, and the game ignores it.

Value openRequirements(const Value& requirements, const ContentFiles& content, std::int64_t now);

// An action, under the type and the id by which the game reports it.
void countAction(Player& player, std::string_view type, const Value& id, int amount, bool forFriend = false);
void countResourceChange(Player& player, std::string_view name, std::int64_t change);
void countHeroWork(Player& player, const Value& heroId, const Value& productionId);
// What was done during the tutorial counts for the quests that follow it at once, unless the game is closed first.
void countTutorialActions(Player& player, const Value& status);
void forgetTutorialActions(Player& player);

// Rewards are booked when they fall, but the game counts them when they arrive: also for a quest that starts between.
void noteFallingRewards(Player& player, const Value& rewards);
void countFallingRewards(Player& player, const Value& status);
void forgetFallingRewards(Player& player);

void completeRequirement(Value requirement);
// What a packet does that was bought to skip a requirement, or to hurry a collection home.
void skipWithPacket(Player& player, const Value& packet, const ContentFiles& content);

}  // namespace fern::sandbox
