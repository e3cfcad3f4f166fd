/*
 * Takes a fruit tree from seedling through its waterings into an endless round of growing and
 * harvest. The state machine decides what is possible: onStateEntered turns each new state into a
 * picture and a sign, and a tap queues work whose completion triggers the next transition. A
 * loaded or stashed tree skips ahead through updateFromStashState, which finds its state from the
 * level and the seconds since the last action.
 */
#include "buildings/plants/FruitTree.h"

#include <algorithm>

#include "buildings/construction/Celebration.h"
#include "buildings/Look.h"
#include "buildings/Purchase.h"
#include "buildings/SavedTime.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "gui/IndicatorIcon.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "media/SoundEffectManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "shop/CraftingUtil.h"
#include "world/GameState.h"
#include "world/placement/BuyPlacement.h"
#include "world/placement/FromStashPlacement.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int harvestingText = 117;
constexpr int wateringText = 148;

const char* animationOf(std::string_view state) {
    if (state == FruitTree::SEEDLING) return FruitTree::TREE_SEED;
    if (state == FruitTree::FRUIT_GROWING) return FruitTree::TREE_EMPTY;
    return state == FruitTree::FRUITS_READY ? FruitTree::TREE_ALL : FruitTree::TREE_YOUNG;
}

// Where a tree stands that was watered so often, and left alone for so many seconds.
const char* locateCurrentState(const Value& row, int level, int seconds) {
    // With water_steps 3, water_cooldown 60 and grow_time 600, level 1 gives small_watered at 60
    // seconds and small_thirsty at 61. A premium tree passes over this branch at any level.
    if (level < row["water_steps"].toInt() && !Purchase::costsPremium(row)) {
        if (seconds <= row["water_cooldown"].toInt()) return FruitTree::SMALL_WATERED;
        return level == 0 ? FruitTree::SEEDLING : FruitTree::SMALL_THIRSTY;
    }
    // At level 3 the same tree still grows at 600 seconds and is ready at 601. Level 0 gets here
    // only with a premium row or one without watering steps, and gives fruits_growing however long
    // it was left.
    return seconds > row["grow_time"].toInt() && level != 0 ? FruitTree::FRUITS_READY : FruitTree::FRUIT_GROWING;
}

// To the machine a timeout of 0 means "wait for a trigger".
unsigned waitOf(const Value& seconds) { return std::max(seconds.toUnsigned(), 1u); }

// The level of 0 is not used, because "grown" makes updateFromStashState take water_steps instead.
// The current time makes the fruit start from now.
Value getPlacedFromStashState() {
    return {{"state", "grown"}, {"level", 0}, {"last_action_time", G::timeMgr->getCurrentTime()}};
}

}  // namespace

FruitTree::FruitTree(const std::string& treeId) : Plant(Tables::FRUIT_TREE, treeId) {
    setClip(Look{data["symbol_id"].toText()}.clip());
}

// The machine and its listeners must be in place before the first state is entered. A saved or
// stashed tree is moved on from this state afterwards.
void FruitTree::created() {
    Plant::created();
    buildMachine();
    dfa->changeState(Purchase::costsPremium(data) ? FRUIT_GROWING : SEEDLING);
}

Ref<WorldObject> FruitTree::createFromSaved(int column, int row, const Value& saved) {
    const Ref<FruitTree> tree = make<FruitTree>(saved["id"].toText());
    tree->setFromSavedData(column, row, saved["state"]);
    return tree;
}

Ref<WorldObject> FruitTree::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    const Ref<FruitTree> tree = make<FruitTree>(id);
    // Done before the move starts, so that the tree is carried with its full-grown look and not as
    // a seedling.
    if (refCast<FromStashPlacement>(placement)) tree->updateFromStashState(getPlacedFromStashState());
    tree->startMove(placement);
    return tree;
}

Ref<lumencore::Node> FruitTree::getPreviewNode(const Value& tree, int dt) {
    const Value row = G::cnt->getData(Tables::FRUIT_TREE, tree["id"]);
    const char* state = locateCurrentState(row, tree["state"]["level"].toInt(), dt);
    return Look{row["symbol_id"].toText(), animationOf(state)}.preview();
}

void FruitTree::setFromSavedData(int column, int row, const Value& state) {
    addToMap(column, row);
    updateFromStashState(state);
}

void FruitTree::updateFromStashState(const Value& state) {
    const int level = (state["state"] == "grown" ? data["water_steps"] : state["level"]).toInt();
    const int seconds = secondsSince(state["last_action_time"]);
    // Set before the change of state, because entering small_thirsty adds a visit: a thirsty tree
    // of level 1 goes from 1 to 2, the watering to come. Level 0 also gets 1, since the seedling's
    // own watering makes no visit.
    dfa->getStateParams(SMALL_THIRSTY).set(DFA::STATE_VISIT_COUNTER, std::max(level, 1));
    dfa->changeState(locateCurrentState(data, level, seconds));
    dfa->advance(seconds);
}

// --- Growing

// Whenever the tree gets thirsty, the visits to that state are the number of the watering to come.
void FruitTree::buildMachine() {
    setMachine(
        make<DFA>(std::vector<std::string>{SEEDLING, SMALL_THIRSTY, SMALL_WATERED, FRUIT_GROWING, FRUITS_READY}));
    Value thirst = dfa->getStateParams(SMALL_THIRSTY);
    thirst.set(DFA::STATE_VISIT_COUNTER, 1);
    const auto wateringIs = [&](Comparison::Operator comparedToLast) {
        return Comparison(thirst, DFA::STATE_VISIT_COUNTER, comparedToLast, data, "water_steps");
    };

    // With water_steps 3, the seedling takes the first watering, the thirsty tree the second at
    // count 2, which is LESS, and the third at count 3, which leads to fruits_growing. The two
    // conditions exclude each other, so a trigger has one way to go.
    dfa->addTransition(SPROUTING, SEEDLING, SMALL_WATERED, 0)
        .addTransition(DRINKING, SMALL_WATERED, SMALL_THIRSTY, waitOf(data["water_cooldown"]))
        .addTransition(WATERING, SMALL_THIRSTY, SMALL_WATERED, 0, wateringIs(Comparison::LESS))
        .addTransition(GROWING, SMALL_THIRSTY, FRUIT_GROWING, 0, wateringIs(Comparison::MORE_OR_EQUAL))
        .addTransition(FRUITAGE, FRUIT_GROWING, FRUITS_READY, waitOf(data["grow_time"]))
        .addTransition(COLLECTING, FRUITS_READY, FRUIT_GROWING, 0);
}

void FruitTree::onStateEntered() {
    getClip()->playAnimation(animationOf(dfa->getCurrentState()));
    if (needsWater() || isIn(FRUITS_READY)) actionComponent->resetMultistepCounter();
    hudIndicator->hide();
    if (needsWater()) hudIndicator->show(IndicatorIcon::WATER);
}

// --- Work

void FruitTree::onTapped(const Value& boostData) {
    if (!dfa->awaitsTrigger()) {
        attemptShowingStateChangeDialog();
        return;
    }
    actionComponent->updateActionDataProperties(
        needsWater()
            ? Value{{"worldObjectCommandType", WorldObjectCommandEnum::WATER_TREE}, {"lockit", wateringText}}
            : Value{{"worldObjectCommandType", WorldObjectCommandEnum::HARVEST_TREE}, {"lockit", harvestingText}});
    // Visitors water for free, and a harvest costs no water.
    const bool paysWater = needsWater() && !G::stateMgr->isInFriendMode();
    actionComponent->queueAction(boostData, paysWater ? data["water_cost"] : Value());
}

void FruitTree::onActionCompleted() {
    // Both reports go out before the trigger, which changes the very state they ask about.
    if (isIn(FRUITS_READY)) G::questReqDispatcher->update(QuestRequirementType::HARVEST_TREE, id);
    if (needsWater()) G::questReqDispatcher->update(QuestRequirementType::WATER_TREE, id);
    dfa->trigger();
}

void FruitTree::onFriendAction() {
    playTapAnimation();
    onTapped({});
}

void FruitTree::friendHelpEffect() {
    if (dfa->awaitsTrigger()) onActionCompleted();
}

std::string FruitTree::getFriendActionIndicatorId() const {
    if (isIn(FRUITS_READY)) return IndicatorIcon::FOOD;
    return needsWater() ? IndicatorIcon::WATER : IndicatorIcon::GOLD;
}

// --- Planting

void FruitTree::onBought(const TileCoords& anchor, const std::string& command) {
    Plant::onBought(anchor, command);
    G::questReqDispatcher->update(QuestRequirementType::PLANT_TREE, id);
    G::sndEffectMgr->playEffect("put_foundation");
    Purchase::goOnAfter(*this, BuyPlacementTypes::FRUIT_TREE);
}

void FruitTree::onPlacedFromStash(const TileCoords& anchor) {
    Plant::onPlacedFromStash(anchor);
    // Repeated because the time set in createNew is that of picking the tree: after 40 seconds of
    // carrying, growth counts from 0 again.
    updateFromStashState(getPlacedFromStashState());
    if (CraftingUtil::isCraftable(id)) Celebration::start(node, 0, int(Config::TRANSFORMED_TILE_HEIGHT / 5));
}

}  // namespace fern
