/*
 * Answers requests about squirrel boxes and fishing ponds. A box of a random kind is placed and
 * later opened for a price; whenever enough squirrels have been saved, a gift takes its place, for
 * which the player first chooses a resource and then collects it. A pond is activated at a listed
 * spot once the interval is over, and one catch makes it inactive again. The objects on the map
 * show how far each has come, while the counters and times are in the player's state.
 */
#include <algorithm>

#include "platform/base/Chance.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

// The list must not be empty, as one of its elements is always read. Plain arrays work too.
template<class List>
auto anyOf(const List& list) {
    return list[Chance::below(std::size(list))];
}

// Gives the new sum, which is kept from falling below 0.
int addToState(Player& player, std::string_view counter, int amount) {
    const int sum = std::max(0, player.state()[counter].toInt() + amount);
    player.state().set(counter, sum);
    return sum;
}

// --- Squirrels. A box is saved with its kind as its id; a gift's state lists the resource that was chosen.

void putBox(Request& request, std::string_view kind) {
    request.player.place(request.column(), request.row(),
                         {{"type", "squirrel_box"}, {"id", kind}, {"state", Value::list()}}, request.content);
}

void placeSquirrelBox(Request& request) {
    constexpr const char* kinds[] = {"squirrel_box_1", "squirrel_box_2", "squirrel_box_3", "skunk_box"};
    const char* kind = anyOf(kinds);
    // An occupied tile keeps what it has, but the time is saved and the box announced all the
    // same.
    if (!request.player.tile(request.column(), request.row())["occupied"].isTrue()) putBox(request, kind);
    request.player.state().set("squirrel_timestamp", request.now);
    request.say("place_squirrel_box", {{"column", request.column()}, {"row", request.row()}, {"id", kind}});
}

void freeSquirrels(Request& request) {
    Work work(request, "free_squirrels");
    const std::string kind = work.object["id"].toText();
    // A gift is also saved as a squirrel box, but it is collected, not opened. Nothing has been
    // paid yet.
    if (work.object["type"] != "squirrel_box" || kind == "gift") return;
    work.pay();
    request.count("special_action", "open_squirrel_box");
    request.player.take(request.column(), request.row(), request.content);
    // A skunk box costs and counts like the others, but frees no squirrels.
    if (kind == "skunk_box") return;

    const int freed = request.content.parameter(kind)[0].toInt();
    const int step = request.content.parameter("squirrel_reward_step").toInt();
    const int saved = addToState(request.player, "squirrels_saved", freed);
    work.reward(request.content.parameter("squirrel_rewards"), freed);
    // True if no multiple of the step was reached. With a step of 10, going from 8 to 11 gives 8 +
    // 3 = 11 and so a gift; going from 4 to 7 gives none. A step below 1 would break the
    // remainder.
    if (step < 1 || (saved - freed) % step + freed < step) return;
    addToState(request.player, "squirrel_extra_reward_eligibility", 1);
    // The tile was cleared above, so the gift can stand where the box was.
    putBox(request, "gift");
}

Value giftOf(const Request& request) {
    const Value gift = request.player.objectAt(request.column(), request.row());
    return gift["type"] == "squirrel_box" && gift["id"] == "gift" ? gift : Value();
}

void chooseGift(Request& request) {
    Value gift = giftOf(request);
    const Value resource = request.content.row(Tables::RESOURCES, request.data["resource_id"]);
    // The choice is final: once the state lists a resource, another request changes nothing and
    // uses up no eligibility.
    if (gift.isNothing() || gift["state"].size() > 0 || resource.isNothing()) return;
    gift.set("state", Value::list({resource["id"]}));
    addToState(request.player, "squirrel_extra_reward_eligibility", -1);
}

void collectGift(Request& request) {
    const Value resource = giftOf(request)["state"][0];
    // Covers both a tile without a gift and a gift whose resource is not chosen yet.
    if (resource.isNothing()) return;
    // The gift is removed as it is paid out, so a repeated request finds none.
    request.player.take(request.column(), request.row(), request.content);
    request.drop(Value::list({{{"type", resource}, {"amount", 1}}}), "collect_squirrel_extra_reward", request.data);
}

// --- Fishing. A pond enters the saved map when it is first activated.

// In a village that was laid out otherwise, something else may stand there.
bool isAtFishingSpot(const Request& request) {
    const Value there = request.player.objectAt(request.column(), request.row());
    if (there.isObject() && there["type"] != "fishing_pond") return false;
    const Value spots = request.content.parameter("fishing_spots");
    // The spot must be on the player's map as well as in the list.
    return request.player.tile(request.column(), request.row()).isObject() &&
           std::ranges::any_of(spots.items(), [&](const Value& spot) {
               return spot[0] == request.column() && spot[1] == request.row();
           });
}

void activatePond(Request& request) {
    const int interval = request.content.parameter("fishing_interval").toInt();
    // The seconds left: activated at 1,000 with an interval of 600, at 1,200 there are 400 to go.
    const std::int64_t wait = request.player.state()["last_fishing_activation_time"].toInt64() + interval - request.now;
    // At a wrong spot with no wait left, the game is told the whole interval.
    if (wait > 0 || !isAtFishingSpot(request))
        return request.say("pond_activation_denied", {{"next_activation_in", wait > 0 ? wait : interval}});

    request.player.place(request.column(), request.row(),
                         {{"type", "fishing_pond"}, {"id", "fishing_pond"}, {"state", "activated"}}, request.content);
    request.player.state().set("last_fishing_activation_time", request.now);
    request.say("pond_activation_confirmed", {{"column", request.column()}, {"row", request.row()}});
}

void catchFish(Request& request) {
    Work work(request, "collect_fishing");
    const auto catches = request.content.rows(Tables::FISHING);
    // Tested before paying, so a pond that is not activated costs nothing, and there is something
    // to choose from.
    if (!work.isOn("fishing_pond") || work.object["state"] != "activated" || catches.empty()) return;
    work.pay(request.content.parameter("fishing_cost"));
    // A further catch needs a new activation.
    work.object.set("state", "inactive");
    const Value caught = anyOf(catches)["id"];
    work.reward(Value::list({{{"type", Value::list({caught, Tables::FISHING})}}}));
    request.count("catch_fish", caught);
}

}  // namespace

extern const Rules wildlifeRules = {
    {"squirrel", "place_squirrel_box", placeSquirrelBox},
    {"player", "free_squirrels", freeSquirrels},
    {"squirrel", "save_squirrel_extra_reward", chooseGift},
    {"squirrel", "collect_squirrel_extra_reward", collectGift},
    {"fishing", "activate_pond", activatePond},
    {"player", "collect_fishing", catchFish},
};

}  // namespace fern::sandbox
