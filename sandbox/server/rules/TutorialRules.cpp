/*
 * Follows the player through the tutorial. Completed steps are listed in the player's state, and
 * some of them also save a copy of that state, to which returnToSavedStep() can go back. Other
 * requests shift the start of waits, so that crops and food stores are ready at once or not for
 * years. Once the tutorial is completed, the requests change nothing.
 */
#include "sandbox/server/features/Tutorial.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view savedState = "state_at_saved_step";
constexpr std::int64_t ever = 10LL * 365 * 86400;

// Turns pairs such as ["gold", 5] into rows with a type and an amount.
void giveRewards(Request& request, const Value& pairs) {
    Value rewards = Value::list();
    for (const Value& pair : pairs.items()) rewards.push({{"type", pair[0]}, {"amount", pair[1]}});
    request.player.give(rewards, request.content);
}

void completeStep(Request& request) {
    Player& player = request.player;
    const Value id = request.data["id"], step = request.content.row(Tables::TUTORIAL_STEP, id);
    // A step that is reported again gives no second reward.
    if (!isInTutorial(player) || holds(player.list("tutorial"), id)) return;
    if (step["step_type"] == "tutorial_end") {
        // With the copy gone, returnToSavedStep() leaves the state alone.
        player.record.erase(savedState);
        return player.state().set("tutorial", "completed");
    }
    player.list("tutorial").push(id);
    if (step["step_type"] == "give_reward") giveRewards(request, step["specific_properties"]);
    // Comes last, so that the copy includes this step and its reward.
    if (step["active"].isTrue() && step["save_step"].isTrue()) player.record.set(savedState, player.state().clone());
}

// Sets the time at which the wait of every object with the request's id began: for a field, and for a food store.
void setWaits(Request& request, std::int64_t sown, std::int64_t stocked) {
    if (!isInTutorial(request.player)) return;
    for (const Value& tile : request.player.state()["game_map"].items()) {
        const Value& object = tile["value"]["objects"][0];
        Value state = object["state"];
        if (object["id"] != request.data["id"]) continue;
        if (object["type"] == "cropfield") state.set("plant_time", sown);
        if (state["state_id"] == "stocked") state.set("data", stocked);
    }
}

void advanceTime(Request& request) {
    // Gives the start of a wait that ends just now: at 10,000, a grow time of 300 s gives 9,700.
    const auto ago = [&](std::string_view table, const char* wait) {
        return request.now - request.content.row(table, request.data["id"])[wait].toInt();
    };
    setWaits(request, ago(Tables::CROPS, "grow_time"), ago(Tables::DISTRIBUTION_BUILDING, "distribution_time"));
}

}  // namespace

bool isInTutorial(const Player& player) {
    const Value progress = player.state()["tutorial"];
    // The end is recognised as the plain word or as the first entry of a list.
    return (progress.isList() ? progress[0] : progress) != "completed";
}

// The first step is saved before the hero is chosen.
void returnToSavedStep(Player& player) {
    // Cloned, so that changes made after the return do not reach the saved copy.
    Value saved = player.record[savedState].clone();
    if (!saved.isObject()) return;
    // The steps completed since then stay completed, and so do not give their rewards again.
    for (const char* kept : {"avatar", "tutorial"}) saved.set(kept, player.state()[kept]);
    player.record.set("state", saved);
}

extern const Rules tutorialRules = {
    {"tutorial", "step_completed", completeStep},
    {"tutorial", "fix_progress",
     [](Request& request) {
         if (isInTutorial(request.player) && request.data["new_progress"].isList())
             request.keep("new_progress", "tutorial");
     }},
    {"tutorial", "advance_time", advanceTime},
    {"tutorial", "set_to_infinite", [](Request& request) { setWaits(request, -1, request.now + ever); }},
};

}  // namespace fern::sandbox
