/*
 * Runs buildings through a cycle from idle to stocked or working and back to idle. The commands
 * that begin work demand an idle building with a row in the fitting content table; those that
 * collect demand the state that the beginning left behind. Crafting and hut jobs store the id of
 * their recipe or job in the building's state, and collecting looks the rewards up by that id.
 * Missing ingredients of a recipe are turned into a price in premium.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Offers.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

// Whether the work of a building is over is the client's to say.

// The building on the request's tile, if it is idle and has a row in this table; else nothing.
Value idleBuilding(const Request& request, std::string_view table) {
    // Looking for the row also settles the kind of building: a workshop has to be in the table of
    // workshops, so a command sent to the wrong building gets nothing. Callers need to test for
    // nothing alone.
    const Value building = request.player.objectAt(request.column(), request.row());
    const bool isIdle = building["type"] == "building" && building["state"]["state_id"] == "idle";
    return isIdle && request.content.row(table, building["id"]).isObject() ? building : Value();
}

// The row of the recipe or job that it works on, or nothing.
Value workOf(const Request& request, const Value& building, std::string_view table) {
    // The id was put there by craft or startJob. It is looked up in the caller's table, so a
    // building at work on something that this table lacks gives nothing, as an idle one does.
    const Value state = building["state"];
    return state["state_id"] == "working" ? request.content.row(table, state["data"]["id"]) : Value();
}

// --- Cottages and food stores

void restock(Request& request) {
    const Value store = idleBuilding(request, Tables::DISTRIBUTION_BUILDING);
    if (store.isNothing()) return;
    request.player.add("food", -request.content.row(Tables::DISTRIBUTION_BUILDING, store["id"])["capacity"].toInt64());
    setState(store, "stocked", request.now);
    request.count("restock_distribution", store["id"]);
}

void collectFromStore(Request& request) {
    Work work(request, "collect_distribution_building");
    const Value state = work.object["state"]["state_id"];
    // A boosted store is collected on the same terms as a stocked one; an idle one has nothing to
    // give, so a repeated collect ends here.
    if (!work.isOn("building") || (state != "stocked" && state != "boosted")) return;
    work.pay();
    work.reward(request.content.row(Tables::DISTRIBUTION_BUILDING, work.object["id"])["rewards"]);
    work.object.set("state", idleState());
    request.count("collect_from_distribution", work.object["id"]);
}

// --- Workshops

// Of so many of a resource, through as many currencies as its packet leads.
std::int64_t premiumPriceOf(Request& request, const Value& resource, std::int64_t count, int detoursLeft = 8) {
    const auto parameter = [&](const char* name) { return request.content.row(Tables::PARAMETERS, name)["value"]; };
    if (count <= 0 || detoursLeft == 0) return 0;
    std::int64_t sum = 0;
    const Value price = priceOfPacket(request, request.content.row(Tables::RESOURCES, resource)["code"]);
    for (const Value& part : price.items()) {
        const std::int64_t amount = part[1].toInt64() * count;
        // The tiny addend makes up for binary fractions: with a discount of 0.9, (1 - 0.9) * 10
        // comes out just under 1 and would be floored to 0.
        const double reduced = std::floor((1 - parameter("craft_now_discount").toReal()) * double(amount) + 1e-9);
        // The minimum holds for each part in premium by itself, not for the sum. With a discount
        // of 0.25, an amount of 20 costs 15, or minimum_price if that is higher.
        sum += part[0] == "premium" ? std::max(parameter("minimum_price").toInt64(), Value(reduced).toInt64())
                                    : premiumPriceOf(request, part[0], amount, detoursLeft - 1);
    }
    return sum;
}

// What is missing is paid in premium.
void craft(Request& request) {
    const Value workshop = idleBuilding(request, Tables::CRAFTING_BUILDING);
    const Value recipe = request.content.row(Tables::CRAFTING_RECIPE, request.data["recipe_id"]);
    // Both must be known before the loop takes anything, so a busy workshop or an unknown recipe
    // costs the player nothing.
    if (workshop.isNothing() || recipe.isNothing()) return;
    Player& player = request.player;
    for (const Value& ingredient : recipe["ingredients"].items()) {
        const int needed = ingredient[1].toInt();
        // Premium is taken in full because nothing else can stand in for it. Of other goods no
        // more is taken than is held, and a negative holding counts as 0: if 5 are needed and 3
        // held, 3 are taken and the other 2 are paid in premium.
        const int taken =
            ingredient[0] == "premium" ? needed : std::min(needed, std::max(player.amount(ingredient[0].text()), 0));
        player.add(ingredient[0].text(), -taken);
        player.add("premium", -premiumPriceOf(request, ingredient[0], needed - taken));
    }
    setState(workshop, "working", {{"id", recipe["id"]}, {"start_time", request.now}});
}

void collectFromWorkshop(Request& request) {
    Work work(request, "collect_crafting");
    const Value recipe = workOf(request, work.object, Tables::CRAFTING_RECIPE);
    if (!work.isOn("building") || recipe.isNothing()) return;
    work.pay();
    work.reward(recipe["rewards"]);
    // Back to idle, so that a second collect finds no work and craft can use the workshop again.
    work.object.set("state", idleState());
    request.count("craft_item", recipe["id"]);
}

// --- Huts

void startJob(Request& request) {
    const Value hut = idleBuilding(request, Tables::HERO_BUILDING);
    const Value job = request.content.row(Tables::HERO_PRODUCTION, request.data["production_id"]);
    if (hut.isNothing() || job.isNothing()) return;
    // Charged after both checks, so a job that cannot start has no cost.
    request.player.charge(job["cost"]);
    setState(hut, "working", {{"id", job["id"]}, {"start_time", request.now}});
}

// Each interval of a job is another chance for each of its finds.
Value rewardsOf(const Value& job) {
    const Value finds = job["chance_rewards_per_interval"];
    Value rewards = Work::draw(job["guaranteed_rewards"]);
    // A job of time 3600 with interval 1000 gives 3 chances, as the division drops the unfinished
    // interval. An interval of 0 is taken as 1 to avoid dividing by zero.
    const Value found =
        Work::draw(finds["items_chances"], job["time"].toInt() / std::max(finds["interval"].toInt(), 1));
    for (const Value& find : found.items()) rewards.push(find);
    return rewards;
}

void collectFromHut(Request& request) {
    Work work(request, "collect_hero_production_rewards");
    const Value job = workOf(request, work.object, Tables::HERO_PRODUCTION);
    if (job.isNothing()) return;
    work.pay();
    // Drawn once and kept, because the player's goods, the note of falling rewards and the message
    // must all tell of the same finds. A second draw could differ.
    const Value rewards = rewardsOf(job);
    request.player.give(rewards, request.content);
    noteFallingRewards(request.player, rewards);
    request.say("hero_production_completed", {{"building_id", work.object["id"]}, {"rewards", rewards}});
    work.object.set("state", idleState());
    request.countHeroWork(job["hero"], job["id"]);
}

}  // namespace

extern const Rules productionRules = {
    {"player", "restock_distribution_building", restock},
    {"player", "collect_distribution_building", collectFromStore},
    {"crafting", "craft_item", craft},
    {"player", "collect_crafting", collectFromWorkshop},
    {"player", "start_hero_production", startJob},
    {"player", "collect_hero_production_rewards", collectFromHut},
};

}  // namespace fern::sandbox
