/*
 * Carries out village-wide effects by name. `Effect::apply` looks the name up in `effects` and
 * calls its function with the parameter and the time the matching potion was used. `usePotion`
 * queues that time in `unanswered`, and each call of `apply` takes the oldest one out, so effects
 * have to arrive in the order of use. Most functions walk the objects of one class and change
 * their state at once, while the one-shot kill sets an end time that `countDown` watches.
 */
#include "buildings/effects/Effect.h"

#include <algorithm>
#include <deque>
#include <limits>

#include "buildings/Building.h"
#include "buildings/plants/CropField.h"
#include "buildings/plants/FruitTree.h"
#include "buildings/plants/Growable.h"
#include "buildings/production/DistributionBuilding.h"
#include "buildings/production/HeroBuilding.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/PerGame.h"
#include "core/time/TimeManager.h"
#include "economy/Stash.h"
#include "link/ClientToServer.h"
#include "platform/base/Chance.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/VisitManager.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/map/MapBuilder.h"
#include "world/ObjectManager.h"

namespace fern {

namespace {

// A list of its own, since what an effect sets off may change the register. Away from home nothing in sight is the
// player's: the map of the way back shows what the effect has done.
template<class Kind>
std::vector<Ref<Kind>> all(std::string_view className) {
    std::vector<Ref<Kind>> found;
    if (G::visitMgr->isAway()) return found;
    // There may be no list for a class, and then the result is empty, as it is away from home.
    if (const ObjectManager::Objects* objects = G::objectMgr->getObjectTypeList(className))
        for (const Ref<WorldObject>& object : *objects) found.push_back(refCast<Kind>(object));
    return found;
}

// --- Fields, trees and buildings

// When the potions were used that have yet to take effect, the oldest first, by the server's clock.
std::deque<std::int64_t>& unanswered = perGame<std::deque<std::int64_t>>();

// Run when the game is about to reload, so that no old time is paired with a later effect.
void forgetUnanswered() { unanswered.clear(); }

// The server knows nothing of what was sown or picked before its answer came.
bool grewBefore(std::int64_t usedAt, const WorldObject& plant, std::string_view earlierWait = {}) {
    // Subtracting the earlier wait gives the start of the whole growth. If a sprout's timeout
    // started at 1000 after a `sprout_time` of 60, the crop counts from 940, and a potion used at
    // 950 still reaches it.
    return plant.dfa->getTimeoutStart() - plant.data[earlierWait].toInt() < usedAt;
}

void reviveCrops(const Value&, std::int64_t) {
    for (const auto& field : all<CropField>(ObjectType::CROP))
        if (field->isIn(CropField::WITHERED)) field->dfa->changeState(CropField::GROWN);
}

void makeCropsResistant(const Value&, std::int64_t) {
    for (const auto& field : all<CropField>(ObjectType::CROP)) field->makeEvergreen();
}

// Grown crops have nothing left to speed up. For a sprout the time before it sprouted is counted
// in, so that one sown before the potion is not missed because it sprouted after it.
void speedUpCrops(const Value& seconds, std::int64_t usedAt) {
    for (const auto& field : all<CropField>(ObjectType::CROP))
        if (!field->isIn(CropField::GROWN) &&
            grewBefore(usedAt, *field, field->isIn(CropField::SPROUT) ? "sprout_time" : ""))
            field->dfa->advance(seconds.toInt());
}

void harvestGrownCrops(const Value&, std::int64_t usedAt) {
    for (const auto& field : all<CropField>(ObjectType::CROP)) {
        // A crop that became grown only after the potion was used stays on the field.
        if (!field->isIn(CropField::GROWN) || !grewBefore(usedAt, *field)) continue;
        G::questReqDispatcher->update(QuestRequirementType::HARVEST_CROP, field->id);
        field->dfa->changeState(CropField::EMPTY);
    }
}

void growRipeTrees(const Value&, std::int64_t usedAt) {
    // Only trees whose fruit was already growing when the potion was used become ready.
    for (const auto& tree : all<FruitTree>(ObjectType::FRUIT_TREE))
        if (tree->isIn(FruitTree::FRUIT_GROWING) && grewBefore(usedAt, *tree))
            tree->dfa->changeState(FruitTree::FRUITS_READY);
}

void speedUpDistribution(const Value& seconds, std::int64_t) {
    for (const auto& building : all<Building>(ObjectType::BUILDING))
        if (const auto store = refCast<DistributionBuilding>(building->buildingBehaviour))
            store->increaseTimer(seconds.toInt());
}

void finishHeroProductions(const Value&, std::int64_t) {
    for (const auto& building : all<Building>(ObjectType::BUILDING))
        if (refCast<HeroBuilding>(building->buildingBehaviour) && building->isIn(HeroBuilding::WORKING))
            building->dfa->changeState(HeroBuilding::READY_TO_COLLECT);
}

// --- New growables

using Tiles = std::vector<Ref<Tile>>;

// Both must hold: the object is a `Growable` and its id is in the list. Other growables are never
// cleared away.
bool isReplaceable(const Ref<WorldObject>& object) {
    constexpr std::string_view weeds[] = {
        "grass", "different_grass", "alternative_grass", "rock_grass", "bush", "bush2", "bush3", "bush4", "bush5"};
    return refCast<Growable>(object) && std::ranges::find(weeds, object->id) != std::end(weeds);
}

// The pool must not be empty. The tile leaves it, so it cannot be drawn twice, and it is copied
// first because erasing invalidates the iterator.
Ref<Tile> takeAny(Tiles& pool) {
    const auto drawn = pool.begin() + std::ptrdiff_t(Chance::below(pool.size()));
    const Ref<Tile> tile = *drawn;
    pool.erase(drawn);
    return tile;
}

// On free tiles first, then in place of grass and bushes. Orders are [id, count].
void spawnGrowables(const Value& orders) {
    Tiles free, overgrown;
    TileMapIterator tiles(G::gameMgr->tileMap());
    for (Ref<Tile> tile = tiles.begin(); tile; tile = tiles.next()) {
        if (tile->isEmpty()) free.push_back(tile);
        if (isReplaceable(tile->collider)) overgrown.push_back(tile);
    }

    Value spawned = Value::list();
    // An order ends early when both pools run out: with two free tiles and one overgrown, an order
    // of five places three, and later orders place none.
    for (const Value& order : orders.items())
        for (int left = order[1].toInt(); left > 0 && !(free.empty() && overgrown.empty()); --left) {
            const Ref<Tile> tile = takeAny(free.empty() ? overgrown : free);
            // The weed has to go before the new growable is put on its tile.
            if (const Ref<WorldObject> weed = tile->collider) weed->destroy();
            const Value saved{
                {"id", order[0]}, {"type", "growable"}, {"state", {{"chopped", 0}, {"last_modified", 0}}}};
            G::mapBuilder->addObjectsAtTile(*tile, Value::list({saved}));
            spawned.push({{"column", tile->coords.column}, {"row", tile->coords.row}, {"id", order[0]}});
        }
    // The tiles were drawn at random here, so the server is told which ones were taken, and only
    // if there were any.
    if (spawned.size() > 0) G::c2s->spawnGrowables(spawned);
}

// --- The one-shot kill

std::int64_t& oneShotEnd = perGame(std::int64_t(0));  // by the server's clock

// How often it was there.
std::size_t deactivate(std::string_view name) {
    // Removes every entry of that name, as the same effect may have been pushed more than once.
    return G::globalEffects.isList() ? std::erase(G::globalEffects.edit(), Value(name)) : 0;
}

// Called by the timer until no time is left. It then takes itself off the timer, removes the
// effect and tells the listeners, who thus find it already gone from `globalEffects`.
void countDown() {
    if (Effect::oneShotTimeLeft() > 0) return;
    G::timeMgr->timer.remove(unowned(countDown));
    Effect::cancelOneShotKill();
    G::effectEnded.dispatch(std::string(GlobalEffects::ONE_SHOT_KILL));
}

void startOneShotKill(const Value& seconds, std::int64_t) {
    if (seconds.toUnsigned() == 0) return;
    // A second start replaces the end time instead of adding to it, but pushes one more entry,
    // which `cancelOneShotKill` counts.
    oneShotEnd = G::timeMgr->getCurrentTime() + seconds.toUnsigned();
    G::globalEffects.push(GlobalEffects::ONE_SHOT_KILL);
    G::newEffect.dispatch(std::string(GlobalEffects::ONE_SHOT_KILL));
    G::timeMgr->timer.add(unowned(countDown));
}

// For names that need nothing done here. They are listed all the same, so that `apply` returns
// true for them.
void leaveToServer(const Value&, std::int64_t) {}

struct NamedEffect {
    std::string_view name;
    void (*apply)(const Value& param, std::int64_t usedAt);
};

// Growables need the home map, so spawning them is put off until the player is there. The other
// functions run at once.
constexpr NamedEffect effects[] = {
    {"none", leaveToServer},
    {"spawn_enemies", leaveToServer},
    {"replenish_energy", leaveToServer},
    {"spawn_growables",
     [](const Value& orders, std::int64_t) { G::visitMgr->onceAtHome(unowned(spawnGrowables, orders)); }},
    {"one_shot_kill", startOneShotKill},
    {"revive_crops", reviveCrops},
    {"grow_ripe_trees", growRipeTrees},
    {"resistant_crops", makeCropsResistant},
    {"speed_up_crops", speedUpCrops},
    {"speed_up_distribution", speedUpDistribution},
    {"harvest_grown_crops", harvestGrownCrops},
    {"finish_hero_productions", finishHeroProductions},
};

}  // namespace

bool Effect::apply(std::string_view name, const Value& param) {
    const auto effect = std::ranges::find(effects, name, &NamedEffect::name);
    std::int64_t usedAt = std::numeric_limits<std::int64_t>::max();  // without a potion it reaches everything
    if (!unanswered.empty()) {
        // With potions used at 100 and 130, the first effect gets 100 and the next 130. The time
        // is taken out before the name is checked, so an unknown effect uses up its own and the
        // pairs after it still match.
        usedAt = unanswered.front();
        unanswered.pop_front();
    }
    if (effect == std::end(effects)) return false;
    effect->apply(param, usedAt);
    return true;
}

void Effect::usePotion(const std::string& recipeId) {
    G::stash->removeFrom(recipeId, -1, Tables::STASH_POTIONS, Tables::RECIPE);
    const Point centre = G::camera->getCenterPosition();
    // Noted before the request goes out, so that the time is already waiting when the answer
    // comes.
    unanswered.push_back(G::timeMgr->getCurrentTime());
    G::c2s->gameWillReload.addOnce(unowned(forgetUnanswered));
    G::c2s->useRecipe(recipeId, centre.x, centre.y);
    G::questReqDispatcher->update(QuestRequirementType::USE_POTION, recipeId);
}

// With the end at 500 this gives 20 at 480 and 0 at 510, never a negative number. Before any start
// the end is 0, which also gives 0.
std::int64_t Effect::oneShotTimeLeft() { return std::max<std::int64_t>(0, oneShotEnd - G::timeMgr->getCurrentTime()); }

void Effect::cancelOneShotKill() {
    // One message goes out for each entry removed, and none if the effect was not active.
    for (std::size_t left = deactivate(GlobalEffects::ONE_SHOT_KILL); left > 0; --left) G::c2s->cancelOneShotKill();
}

// Unlike the one-shot kill, this sends nothing to the server from here.
void Effect::cancelEnergyDiscount() { deactivate(GlobalEffects::ENERGY_DISCOUNT); }

}  // namespace fern
