/*
 * Runs a building site from its first step until the building is finished. Completed hero commands
 * and restored state both lead to updateStage, which shows the scaffolding stage for the current
 * step, or the raised building with its ribbon. A tap on a raised site then opens the window for
 * friends or for resources, and that window's callback finishes the building. While the site
 * moves, followOwner keeps the scaffolding with it. The listeners added on the way have to come
 * off again in destroy.
 */
#include "buildings/construction/IncompleteBuildingBehaviour.h"

#include <algorithm>

#include "characters/heroes/HeroState.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/ObjectUtil.h"
#include "economy/Player.h"
#include "gui/IndicatorIcon.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "media/Layers.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/PartnerManager.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

using Site = IncompleteBuildingBehaviour;

constexpr int buildingText = 85;

// A negative final step counts as 0, which keeps the range of the clamp in setState valid.
int finalStepOf(const Building& building) { return std::max(building.data["final_step"].toInt(), 0); }

}  // namespace

void Site::init(Building& building) {
    setOwner(building);
    building.actionComponent = make<WorldObjectActionComponent>(
        building, make<ActionDataObject>(HeroState::BUILD, 1, WorldObjectCommandEnum::BUILD_PROGRESS, buildingText, 0,
                                         finalStepOf(building)));
    building.actionComponent->commandCompleted.add(bind(this, &Site::updateStage));
    building.nodeModified.add(bind(this, &Site::followOwner));
    followOwner();
    scaffolding_->addToMap();
}

// The layer that holds the owner's node tells whether the player is carrying the site. While it is
// carried, the fit is tested each frame; once it is put down, the test stops and the red tint is
// cleared.
void Site::followOwner() {
    const bool isInHand = owner().node->parent() == G::layers->move.get();
    scaffolding_->moveTo(owner().getPosition(), isInHand);
    if (isInHand) return G::enterFrame.add(bind(this, &Site::showWhetherItFits));
    G::enterFrame.remove(bind(this, &Site::showWhetherItFits));
    scaffolding_->showCollision(false);
}

void Site::showWhetherItFits() {
    scaffolding_->showCollision(owner().isColliding(*TransformationUtil::getTileUnderPoint(owner().getPosition())));
}

void Site::setBuildingScaffoldingStates(const lumencore::Clip& buildingClip) { scaffolding_->build(buildingClip); }

// In the hiring state "data" is a list of friends and not a step count, so the site is taken as
// fully raised. Otherwise the saved count is clamped: with a final step of 5, a saved 9 becomes 5
// and a saved -2 becomes 0.
void Site::setState(const Value& state) {
    Building& building = owner();
    const bool isHiring = state["state_id"] == Building::HIRING;
    if (isHiring) listenForFriends();
    const int steps = isHiring ? finalStepOf(building) : std::clamp(state["data"].toInt(), 0, finalStepOf(building));
    building.actionComponent->updateActionDataProperties({{"currentStep", steps}});
    // A restored stage appears without animation and does not count as new quest progress. The
    // updateStage call that follows the loading of the clip sets the flag back to true.
    animateStep_ = false;
    building.getClip()->callAfterLoad(bind(this, &Site::updateStage));
}

void Site::onCompletion(Building& building) {
    destroy();
    // The building may still be hidden, because updateStage hides it until the last step is done.
    building.node->setVisible(true);
}

void Site::destroy() {
    owner().nodeModified.remove(bind(this, &Site::followOwner));
    G::enterFrame.remove(bind(this, &Site::showWhetherItFits));
    scaffolding_->remove();
    ribbons_.takeDown(owner());
    G::partnerMgr->friendHired.remove(bind(this, &Site::onFriendHired));
}

// --- Rising

bool Site::isPlayersActionAvailable() const {
    // False when there is no action component, and also when the last step is done; updateStage
    // and performBuildingAction both take false to mean that the site is raised.
    const Ref<WorldObjectActionComponent>& work = owner().actionComponent;
    return work && !work->lastStepIsCompleted();
}

// The building is hidden, but still takes the taps.
void Site::updateStage() {
    Building& building = owner();
    // Callbacks from a clip or a command can arrive after the site has gone or been completed.
    if (building.destroyed() || building.completed) return;
    const bool isRaised = !isPlayersActionAvailable();
    // Steps count from 1 and stages from 0: step 1 shows stage 0, step 2 shows stage 1, and step 3
    // or more shows stage 2, as long as work remains. Stage 3 is kept for the raised building, and
    // at step 0 no stage is shown.
    const int steps = building.actionComponent->getCurrentStep();
    building.node->setVisible(isRaised);
    if (isRaised)
        showLastStage();
    else if (steps > 0)
        scaffolding_->showStage(std::min(steps, Scaffolding::LAST_STAGE) - 1, animateStep_);
    animateStep_ = true;
}

void Site::showLastStage() {
    Building& building = owner();
    // The sets move onto the building's node, so from here on they travel with it and need no
    // followOwner.
    scaffolding_->surround(*building.node);
    scaffolding_->showStage(Scaffolding::LAST_STAGE, animateStep_);
    // A visitor sees the raised building, but gets no quest progress, scissors or ribbon.
    if (!G::stateMgr->isInFriendMode()) {
        // A site that was raised before its village was built is nothing new.
        G::questReqDispatcher->update(QuestRequirementType::BUILD_BUILDING, building.id, animateStep_ ? 1 : 0);
        building.readyToFinish = true;
        building.hudIndicator->show(IndicatorIcon::SCISSORS);
        ribbons_.putUp(building, scaffolding_->floorTiles());
    }
    G::eventBus->dispatchEvent(make<InteractableActionEvent>(building, "confetti_time"));
}

// --- Finishing

void Site::performBuildingAction() {
    if (isPlayersActionAvailable()) return;
    const Value row = owner().data;
    // The first entry of the cost decides alone: "friend" leads to hiring, anything else to
    // paying.
    if (row["completition_cost"][0] == "friend") return askForFriends();
    G::popwMgr->addPopup(PopupEnum::FINISH_BUILD_POPUP, {row, callbackValue<>(bind(this, &Site::finishWithResources))});
}

void Site::finishWithResources() {
    const Ref<Building> building = getOwner();
    // The window answers later, when the building may already be gone or finished; checking before
    // the charge keeps the player from paying for nothing.
    if (!building || building->destroyed() || building->completed) return;
    if (G::player->checkAndCharge(building->data["completition_cost"], "building_completition", "spent_finish_building",
                                  building->id))
        building->finishBuilding();
}

// The window adds to the very list that the site keeps.
void Site::askForFriends() {
    Building& building = owner();
    listenForFriends();
    Value& saved = building.buildingServerState;
    if (!saved.isObject()) saved = Value::object();
    const Value hired = saved["state"]["data"];
    // A list that already exists is kept, so opening the window again does not lose the friends
    // hired so far.
    saved.set("state", {{"state_id", Building::HIRING}, {"data", hired.isList() ? hired : Value::list()}});
    G::popwMgr->addPopup(PopupEnum::FRIENDS_REQUIREMENTS_POPUP,
                         {building.data, saved, building.getAnchor().getObject(),
                          callbackValue<>(bind(&building, &Building::finishBuilding))});
}

void Site::listenForFriends() { G::partnerMgr->friendHired.add(bind(this, &Site::onFriendHired)); }

void Site::onFriendHired(const std::string& buildingId, const std::string& friendId) {
    Value hired = owner().buildingServerState["state"]["data"];
    // The signal names a building, so hires for other ids are passed over, and a friend already in
    // the list is not added twice.
    if (buildingId == owner().id && hired.isList() && !ArrayUtil::contains(hired, friendId)) hired.push(friendId);
}

}  // namespace fern
