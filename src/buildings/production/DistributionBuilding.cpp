/*
 * Runs a building that is stocked with food, works for a set time and then pays out. restock
 * charges the food and triggers the machine out of idle; a later trigger from onWorkDone either
 * boosts work still under way or collects the rewards. A boost comes back through metaChanged and
 * moves the clock forward. The restock bar is only for show: it runs on frames and has no bearing
 * on the work time.
 */
#include "buildings/production/DistributionBuilding.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "economy/village/CollectorManager.h"
#include "gui/IndicatorIcon.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/VekProgressBar.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "media/SoundEffectManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/effects/AnimatedResource.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int restockingText = 123;

constexpr int barFull = 100, barStep = 3;

}  // namespace

// Both are defined here, where GUIProgressBar is a complete type; the header only declares it.
DistributionBuilding::DistributionBuilding() = default;
DistributionBuilding::~DistributionBuilding() = default;

void DistributionBuilding::init(Building& building) {
    if (machine) return;
    distributionData_ = G::cnt->getData(Tables::DISTRIBUTION_BUILDING, building.id);
    setUp(building, WorldObjectCommandEnum::COLLECT_DISTRIBUTION_BUILDING);
    setDuration(distributionData_["distribution_time"]);
    machine->addMetaTrigger(WORKING, BOOSTED, true);
    // The boost is bound before any state is restored, since setState triggers it for a saved
    // boosted building.
    machine->metaChanged.add(bind(this, &DistributionBuilding::boost));
    machine->changeState(IDLE);
}

void DistributionBuilding::setState(const Value& state) {
    const Value& saved = state["state_id"];
    if (saved != "stocked" && saved != BOOSTED) return machine->changeState(IDLE);
    // A boosted building is restored by replaying the boost: it enters work, then gets the trigger
    // a friend would have given. If that alone ends the work, the check below skips the time since
    // the restock.
    machine->changeState(WORKING);
    if (saved == BOOSTED) machine->trigger();
    if (isIn(WORKING)) resumeWork(state["data"]);
}

void DistributionBuilding::destroy() {
    // The bar's frame callback is bound to this object, so it is removed before the rest is torn
    // down.
    removeRestockBar();
    ProductionBehaviour::destroy();
    owner().dfa = nullptr;
}

void DistributionBuilding::onStateEntered() {
    Building& building = owner();
    const bool isVisit = G::stateMgr->isInFriendMode();
    if (isIn(IDLE)) {
        building.playState(BuildingsStates::EMPTY);
        showSignAtHome(IndicatorIcon::RESTOCK_FOOD);
    } else if (isIn(WORKING)) {
        building.playState(BuildingsStates::WORK);
        // At home a working building needs no sign. A visitor is offered the boost instead, and
        // the hero's command is switched to match.
        if (!isVisit) return building.hudIndicator->hide();
        setCommand(WorldObjectCommandEnum::BOOST_DISTRIBUTION_BUILDING);
        building.hudIndicator->show(IndicatorIcon::SPEED_UP);
    } else {
        // Undoes the boost command that a visit may have set while the building was at work.
        setCommand(WorldObjectCommandEnum::COLLECT_DISTRIBUTION_BUILDING);
        building.playState(BuildingsStates::COMPLETED);
        building.hudIndicator->show(isVisit ? IndicatorIcon::GOLD : getRewardIndicator());
    }
}

void DistributionBuilding::setCommand(std::string_view commandType) const {
    owner().actionComponent->updateActionDataProperties({{"worldObjectCommandType", commandType}});
}

std::string DistributionBuilding::getRewardIndicator() const {
    const Value& rewards = distributionData_["rewards"];
    // One sign stands for all the rewards: premium wins over swords, and gold is shown when
    // neither is among them.
    if (RewardUtil::hasCurrency(rewards, GameEnum::PREMIUM)) return IndicatorIcon::GET_REWARDS_RUNE;
    return RewardUtil::hasCurrency(rewards, GameEnum::SWORD) ? IndicatorIcon::GET_REWARDS_SWORDS : IndicatorIcon::GOLD;
}

// --- Restocking

void DistributionBuilding::performBuildingAction() {
    if (!isIn(IDLE)) return;
    // The capacity is also the price: the building is filled in one go or not at all.
    const int food = distributionData_["capacity"].toInt();
    if (G::player->hasEnough(GameEnum::FOOD, food)) return restock(food);
    G::popwMgr->addPopup(PopupEnum::OUT_OF_RESOURCE, {GameEnum::FOOD, food});
}

void DistributionBuilding::restock(int food) {
    const Building& building = owner();
    G::c2s->restockDistributionBuilding(building.getAnchor(), building.id);
    machine->trigger();
    G::player->add(GameEnum::FOOD, -food, "restock_distribution", "spent_restock_" + building.id);
    showRestockBar();
    AnimatedResource::fly(GameEnum::FOOD, GameEnum::FOOD, building.getPosition(), {{"alpha", 0}});
    G::questReqDispatcher->update(QuestRequirementType::RESTOCK_DISTRIBUTION, building.id);
    G::sndEffectMgr->playEffect("restock_building");
}

void DistributionBuilding::showRestockBar() {
    // Drops a bar that still runs, so that the frame callback is not added twice.
    removeRestockBar();
    restockProgress_ = 0;
    restockProgressBar_ = VekProgressBar::getProgressBar(ProgressbarStyle::WORK, 162, 24, 0, 0, barFull,
                                                         G::cnt->getLockit(restockingText));
    restockProgressBar_->node->setPosition(owner().getGuiX(), owner().getGuiY());
    G::gameMgr->addProgressBarToLayer(restockProgressBar_);
    G::enterFrame.add(bind(this, &DistributionBuilding::fillRestockBar));
}

void DistributionBuilding::fillRestockBar() {
    // With steps of 3 the value reaches 102 on the 34th frame, and the 35th removes the bar.
    if (restockProgress_ >= barFull) return removeRestockBar();
    restockProgress_ += barStep;
    restockProgressBar_->setValue(restockProgress_);
}

void DistributionBuilding::removeRestockBar() {
    // The bar stands for its callback as well: without one there is nothing to unhook, so this can
    // be called at any time.
    if (!restockProgressBar_) return;
    G::enterFrame.remove(bind(this, &DistributionBuilding::fillRestockBar));
    G::gameMgr->removeProgressBarFromLayer(restockProgressBar_);
    std::exchange(restockProgressBar_, nullptr)->dispose();
}

// --- Collecting and boosting

// The trigger collects, or boosts a building that is still at work.
void DistributionBuilding::onWorkDone() {
    // Idle must stop here: the same trigger starts the work in restock, so passing it on would
    // stock the building without food.
    if (!machine || isIn(IDLE)) return;
    const Building& building = owner();
    if (isIn(READY_TO_COLLECT)) {
        G::collectorMgr->testObject(building, "gold");
        G::questReqDispatcher->update(QuestRequirementType::COLLECT_FROM_DISTRIBUTION, building.id);
    }
    // On a visit this counts as a boost in either state, also when the rewards are ready.
    if (G::stateMgr->isInFriendMode()) G::questReqDispatcher->update(QuestRequirementType::BOOST_BUILDING, building.id);
    machine->trigger();
}

// The sign goes first: a boost that ends the work brings that of the rewards.
void DistributionBuilding::boost() {
    owner().hudIndicator->hide();
    const double share = G::cnt->getParameter("boost_percentage").toReal();
    // The boost is a share of the whole time, not of what is left. With a share of 0.25 and a time
    // of 600 the clock moves on by 150, whether 500 or 100 remain.
    machine->advance(CostUtil::roundDown(share * distributionData_["distribution_time"].toReal()));
}

// --- Others' say in its time

void DistributionBuilding::increaseTimer(int seconds) {
    // Before init there is no machine to advance.
    if (machine) machine->advance(seconds);
}

void DistributionBuilding::infiniteWait() {
    // The freeze applies to the state the machine is in, so work is entered first.
    machine->changeState(WORKING);
    machine->advance(DFA::FREEZE);
}

std::string DistributionBuilding::getActionEventForTutorial() const {
    return std::string(isIn(READY_TO_COLLECT) ? WorldObjectCommandEnum::COLLECT_DISTRIBUTION_BUILDING : "");
}

}  // namespace fern
