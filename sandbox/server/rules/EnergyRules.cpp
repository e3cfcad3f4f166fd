/*
 * Keeps the player's energy and level in step with the game. Stored energy is brought up to the
 * present by refillEnergy before it is reported or changed, so the order of calls matters in each
 * handler here. Eating from the stash and using extra energy are told in two requests: the first
 * is noted, and the second takes it up. A level-up raises the limits, hands out the rewards and
 * reports them.
 */
#include <algorithm>

#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Visits.h"

namespace fern::sandbox {

namespace {

void sendEnergy(Request& request) {
    if (request.data.has("id")) return sendHelpEnergy(request, request.data["id"]);
    Player& player = request.player;
    // Has to come before the answer is put together, because the energy sent below is the refilled
    // amount.
    int secondsLeft = player.refillEnergy(request.now);
    // Also with a full bar: the game asks again only when this time is over.
    if (secondsLeft == 0) secondsLeft = player.amount("energy_replenish_time");
    const std::span<const Value> packs = request.content.rows(Tables::ENERGY_SLOTS);
    // Only the rows at index 1 and 2 are sent. The check keeps a table with fewer than three rows
    // from being read past its end.
    auto pack = [&](std::size_t index) { return index < packs.size() ? packs[index]["id"] : Value(""); };
    request.say("set_energy_info", {{"energy", player.amount("energy")},
                                    {"max_energy", player.amount("max_energy")},
                                    {"replenish_time_left", secondsLeft},
                                    {"second_slot", pack(1)},
                                    {"third_slot", pack(2)}});
}

// The game tells what a dish gives, and then which one it was.
void eatFromStash(Request& request) {
    bookFirst(request, "add_energy", [](Request& meal) {
        meal.player.refillEnergy(meal.now);  // the time until now counts for the energy as it was
        // A negative amount counts as 0, so a meal can't take energy away.
        meal.player.add("energy", std::max(0, meal.data["amount"].toInt()));
    });
    request.player.stash(Tables::STASH_ENERGY, Tables::ENERGY, request.data["name"], -1);
}

void levelUp(Request& request) {
    Player& player = request.player;
    const int level = request.data["level"].toInt();
    const Value row = request.content.row(Tables::LEVEL, level), before = request.content.row(Tables::LEVEL, level - 1);
    // Only the level right after the present one is granted. A request that comes twice finds the
    // level raised already and gives no second reward.
    if (row.isNothing() || level != player.amount("level") + 1) return;

    const Value next = request.content.row(Tables::LEVEL, level + 1);
    player.setAmount("level", level);
    // The highest level has no row after it and goes on showing its own xp_needed.
    player.setAmount("xp_for_next_level", (next.isNothing() ? row : next)["xp_needed"].toInt());
    // Settles the time gone by before the maximum and the bonus change what it would be counted
    // against.
    player.refillEnergy(request.now);
    // Adds the difference between the two rows instead of setting the new value, so any extra the
    // player has is kept: with rows of 20 and 22, a maximum of 25 becomes 27.
    player.add("max_energy", row["max_energy"].toInt() - before["max_energy"].toInt());
    player.add("energy", row["energy_bonus"].toInt());
    player.give(row["reward"], request.content);
    noteFallingRewards(player, row["reward"]);
    const int plots = row["empty_cropfield_reward_count"].toInt();
    if (plots > 0) player.stash(Tables::STASH_PLANTS, Tables::CROPS, "empty", plots);
    request.say("level_up", {{"rewards", row["reward"]}, {"plots_count", plots}});
}

}  // namespace

extern const Rules energyRules = {
    {"energy", "request_energy_info", sendEnergy},
    {"energy", "add_energy", [](Request& request) { noteFirst(request, "add_energy"); }},
    {"energy", "remove_stashed_energy", eatFromStash},
    {"energy", "use_extra_energy", [](Request& request) { noteFirst(request, "use_extra_energy"); }},
    {"energy", "energy_popup_opened",
     [](Request& request) { request.player.state().set("energy_popup_first_view_timestamp", request.now); }},
    {"player", "request_level_up", levelUp},
};

}  // namespace fern::sandbox
