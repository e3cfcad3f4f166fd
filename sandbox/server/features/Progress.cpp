/*
 * Counts what players do towards the requirements of their active quests and achievements.
 * `openRequirements` turns rows of content into a status whose counts say what is still missing,
 * and each counted action lowers those that it fits. Two notes in the player's record serve quests
 * that start later: actions of the tutorial, and rewards that are still falling. Whoever starts a
 * quest passes its new status to `countTutorialActions` and `countFallingRewards`, so that these
 * are counted in it as well.
 */
#include "sandbox/server/features/Progress.h"

#include <algorithm>

#include "platform/base/Numbers.h"
#include "platform/run/Clock.h"
#include "sandbox/server/features/Tutorial.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view tutorialActions = "tutorial_actions", fallingRewards = "falling_rewards";

// For a quest. An achievement counts what is spent on anything.
bool isHandedOver(const Value& requirement) {
    return requirement["type"] == "spend_resource" && requirement["object"] != "energy";
}

// The game counts these in the village each time, unless any or a whole group will do.
bool isSeenInVillage(const Value& requirement) {
    const Value type = requirement["type"];
    const bool isOne = requirement["object"] != "INACTIVE" && !requirement.has("members");
    return isOne && (type == "build_building" || type == "finish_building" || type == "unlock_expansion");
}

// "INACTIVE" stands for any object. A requirement for a group fits when the id is among its
// members.
bool asksFor(const Value& requirement, const Value& id) {
    return requirement["object"] == id || requirement["object"] == "INACTIVE" || holds(requirement["members"], id);
}

// An action is {type, id, amount, for_friend}; a hero's work has a second id.
void countIn(const Value& status, const Value& action, bool isAchievement = false) {
    for (Value requirement : status.items()) {
        if (requirement["type"] != action["type"] || isSeenInVillage(requirement)) continue;
        // Resources for a quest are not counted as they are spent. Skipping them also keeps the -1
        // of a paid requirement, which the line below would turn into 0.
        if (isHandedOver(requirement) && !isAchievement) continue;
        // One-sided: work for a friend also counts where no friend is asked for.
        if (requirement["for_friend"].isTrue() && !action["for_friend"].isTrue()) continue;
        if (asksFor(requirement, action["id"]) || (action.has("other_id") && asksFor(requirement, action["other_id"])))
            requirement.set("count", std::max(0, requirement["count"].toInt() - action["amount"].toInt()));
    }
}

// Drops what has arrived from the note itself and returns the same list, so that additions by the
// caller stay in the record. Arrivals are in milliseconds of the real clock, finer than the
// seconds of a request.
Value stillFalling(Player& player) {
    Value gains = player.notes(fallingRewards);
    const std::int64_t now = platform::Clock::millisecondsSince1970();
    std::erase_if(gains.edit(), [&](const Value& gain) { return gain["arrival"].toInt64() <= now; });
    return gains;
}

void countEverywhere(Player& player, const Value& action) {
    for (const Value& quest : player.state()["active_quests"].items()) countIn(quest["status"], action);
    for (const Value& achievement : player.state()["active_achievements"].items())
        countIn(achievement["status"], action, true);
}

}  // namespace

Value openRequirements(const Value& requirements, const ContentFiles& content, std::int64_t now) {
    Value status = Value::list();
    for (const Value& row : requirements.items()) {
        const std::string_view parameter = row["parameter"].text();
        Value requirement{{"type", row["type"]}, {"object", row["object"]}, {"count", row["amount"]}};
        // Time is not counted down by actions. The count is a pair of start and duration instead,
        // such as [1000, 3600] for an hour from 1000 on.
        if (row["type"] == "time_passed") requirement.set("count", Value::list({now, row["amount"]}));
        // The parameter is tested at both ends, since a requirement can ask for a group and for
        // friends at once.
        if (parameter.ends_with("_friend")) requirement.set("for_friend", true);
        if (parameter.starts_with("group"))
            requirement.set("members", content.row(Tables::GROUPS, row["object"], "name")["members"].clone());
        if (!row["skip_cost"].isMissing()) requirement.set("skip_cost", row["skip_cost"]);
        status.push(requirement);
    }
    return status;
}

void countAction(Player& player, std::string_view type, const Value& id, int amount, bool forFriend) {
    const Value action{{"type", type}, {"id", id}, {"amount", std::max(0, amount)}, {"for_friend", forFriend}};
    countEverywhere(player, action);
    // The first action after the tutorial clears the kept ones, so that they reach only quests
    // that start right after it. The start of quests is exempt, or it would clear them just when
    // they are needed.
    if (isInTutorial(player))
        player.notes(tutorialActions).push(action);
    else if (type != "quests_started")
        forgetTutorialActions(player);
}

// The sign chooses the action and the amount is always positive: -30 counts as spending 30. A
// change of 0 counts nothing.
void countResourceChange(Player& player, std::string_view name, std::int64_t change) {
    if (change > 0) countAction(player, "get_resource", name, cutToInt(change));
    if (change < 0) countAction(player, "spend_resource", name, cutToInt(-change));
}

// Goes past `countAction`, so it is not kept for later quests even in the tutorial. A requirement
// that names the hero or the production falls by one, and by no more if both fit.
void countHeroWork(Player& player, const Value& heroId, const Value& productionId) {
    countEverywhere(player, {{"type", "send_hero_to_work"}, {"id", heroId}, {"other_id", productionId}, {"amount", 1}});
}

void countTutorialActions(Player& player, const Value& status) {
    for (const Value& action : player.record[tutorialActions].items()) countIn(status, action);
}

void forgetTutorialActions(Player& player) { player.record.erase(tutorialActions); }

void noteFallingRewards(Player& player, const Value& rewards) {
    constexpr int flightTime = 1500, interval = 130;  // milliseconds, as in the game
    if (isInTutorial(player)) return;                 // which keeps all that it counts
    Value gains = stillFalling(player);
    std::int64_t arrival = platform::Clock::millisecondsSince1970() + flightTime;
    for (const Value& reward : rewards.items()) {
        if (reward["type"].isText() && reward["amount"].toInt() > 0)
            gains.push(
                {{"type", "get_resource"}, {"id", reward["type"]}, {"amount", reward["amount"]}, {"arrival", arrival}});
        // Rewards land one after another: the first after 1500 ms, the third after 1760. One that
        // is not noted still takes its turn.
        arrival += interval;
    }
}

void countFallingRewards(Player& player, const Value& status) {
    const Value gains = stillFalling(player);
    for (const Value& gain : gains.items()) countIn(status, gain);
}

void forgetFallingRewards(Player& player) { player.record.erase(fallingRewards); }

// A time requirement gets start 0 and duration 0, which has passed at any moment.
void completeRequirement(Value requirement) {
    if (!requirement.isObject()) return;
    if (requirement["type"] == "time_passed")
        requirement.set("count", Value::list({0, 0}));
    else
        requirement.set("count", isHandedOver(requirement) ? -1 : 0);  // -1 stands for paid
}

void skipWithPacket(Player& player, const Value& packet, const ContentFiles& content) {
    const Value code = packet["code"];
    if (code.isNothing()) return;
    // One packet completes one requirement, the first with its code that is still open. A count of
    // 0 or -1 is done already, and a list is a time requirement. Collections are tried only when
    // no quest had a use for the packet.
    for (const Value& quest : player.state()["active_quests"].items())
        for (const Value& requirement : quest["status"].items())
            if (requirement["skip_cost"] == code && (requirement["count"].isList() || requirement["count"].toInt() > 0))
                return completeRequirement(requirement);
    for (Value collection : player.state()["collections_in_progress"].items())
        if (content.row(Tables::COLLECTION, collection["id"])["speed_up_packet_code"] == code)
            return collection.set("trading_start_time", 0);
}

}  // namespace fern::sandbox
