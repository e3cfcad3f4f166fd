/*
 * Runs a map building from placement to removal and hands what depends on its type to a
 * replaceable behaviour. created picks that behaviour: a construction site, or the one the factory
 * chooses. The three ways onto the map (setStateFromSaved, onBought, onPlacedFromStash) meet in
 * buildingPositionSet, which calls init and, for a loaded building, setState. finishBuilding and
 * complete swap the site for the finished behaviour, and removeEmployee swaps it back. Successive
 * behaviours use the same actionComponent and dfa fields, so forgetWork has to clear both between
 * two of them.
 */
#include "buildings/Building.h"

#include <algorithm>
#include <cmath>

#include "buildings/BuildingBehaviourFactory.h"
#include "buildings/construction/Celebration.h"
#include "buildings/construction/IncompleteBuildingBehaviour.h"
#include "buildings/Look.h"
#include "buildings/Purchase.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/locks/UnlockManager.h"
#include "economy/village/BuildingManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "lumencore/clips/MetaNodes.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "shop/ShopBuildingType.h"
#include "social/Friends.h"
#include "world/effects/AnimationFx.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/path/PathFinder.h"
#include "world/placement/BuyPlacement.h"
#include "world/placement/FromStashPlacement.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

using lumencore::MetaNode;

namespace {

// Scales the random value that addMagicDust draws for each tile: 0.5 gives 30, so the tiles do not
// all get the same number.
constexpr int dustFrames = 60;

Value rowOf(const RowId& id) { return G::cnt->getData(Tables::BUILDINGS, id); }

Look lookOf(const Value& row) { return {row["symbol_id"].toText(), BuildingsStates::WORK}; }

}  // namespace

// isPremium is declared before completed in the header and so is set first, which completed relies
// on. The initialisers read buildingId because id is only filled in the body.
Building::Building(const std::string& buildingId, bool isCompleted)
    : isPremium(Purchase::costsPremium(rowOf(buildingId))), completed(isCompleted || isPremium),
      animationFx_(make<AnimationFx>()) {
    id = buildingId;
    data = rowOf(id);
}

Building::~Building() = default;

// Gives the behaviour its owner but leaves init to buildingPositionSet, when there is a place on
// the map. setOwner comes before the load callback, since raiseScaffolding calls into the
// behaviour.
void Building::created() {
    WorldObject::created();
    if (completed)
        buildingBehaviour = BuildingBehaviourFactory::getBuildingBehaviour(*this);
    else
        buildingBehaviour = make<IncompleteBuildingBehaviour>();
    buildingBehaviour->setOwner(*this);
    setClip(lookOf(data).clip());
    getClip()->callAfterLoad(bind(this, &Building::raiseScaffolding));
    setupIndicator();
    animationFx_->setParent(node, getClip());
}

Ref<WorldObject> Building::createFromSaved(int column, int row, const Value& objectInfo) {
    // The type is checked even for a site, because the factory would otherwise throw only when
    // construction ends.
    if (!BuildingBehaviourFactory::checkType(rowOf(objectInfo["id"]))) return {};
    const Value& state = objectInfo["state"]["state_id"];
    const auto building = make<Building>(objectInfo["id"].toText(), state != NOT_BUILT && state != HIRING);
    building->setStateFromSaved(column, row, objectInfo);
    return building;
}

Ref<WorldObject> Building::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    if (!BuildingBehaviourFactory::checkType(rowOf(id))) {
        G::stateMgr->deactivateBuildMode();
        return {};
    }
    // Only a completed building can be stashed, so one that comes from the stash is made
    // completed. A bought one starts as a site unless it is premium.
    const auto building = make<Building>(id, bool(refCast<FromStashPlacement>(placement)));
    building->startMove(placement ? placement : Purchase::placementFor(id, BuyPlacementTypes::BUILDING));
    return building;
}

Ref<lumencore::Node> Building::getPreviewNode(const Value& state, int) { return lookOf(rowOf(state["id"])).preview(); }

// --- Coming onto the map

void Building::setStateFromSaved(int column, int row, const Value& saved) {
    buildingServerState = saved;
    G::bldgMgr->buildingPlaced(*this);
    addToMap(column, row);
    buildingPositionSet();
}

void Building::onBought(const TileCoords& anchor, const std::string& command) {
    G::bldgMgr->buildingPlaced(*this);
    WorldObject::onBought(anchor, command);
    buildingPositionSet();
    G::stateMgr->deactivateBuildMode();
    // A premium building already has its finished behaviour and only has to start it. With a
    // final_step of 0 or less the site is completed at once. With a final_step of 3 it starts at
    // step 0 and returns before the quest update, which finishBuilding sends later.
    if (isPremium)
        beginWork();
    else if (data["final_step"].toInt() <= 0)
        complete();
    else
        return buildingBehaviour->setState({{"data", 0}});
    G::questReqDispatcher->update(QuestRequirementType::FINISH_BUILDING, id);
}

void Building::onPlacedFromStash(const TileCoords& anchor) {
    G::bldgMgr->buildingPlaced(*this);
    WorldObject::onPlacedFromStash(anchor);
    buildingPositionSet();
    G::stateMgr->deactivateBuildMode();
    beginWork();
}

void Building::buildingPositionSet() {
    G::bldgsUtil->addWorldObjectToDictionary(this);
    buildingBehaviour->init(*this);
    if (buildingServerState.isObject()) buildingBehaviour->setState(buildingServerState["state"]);
    // Either init or setState may have made the machine, so listening comes after both.
    listenToMachine();
}

// So that the wand's highlight follows its state.
void Building::listenToMachine() {
    if (dfa) dfa->stateChanged.add(bind(this, &Building::stateChanged));
}

std::string Building::getOrboStatName() const { return std::string(ShopBuildingType::of(data).buyStat); }

// --- Construction

void Building::raiseScaffolding() {
    // The clip may finish loading after the site was completed or destroyed, so both are tested
    // when the callback arrives.
    if (!completed && !destroyed()) buildingBehaviour->setBuildingScaffoldingStates(*getClip());
}

// Bars and arrows rise with the walls of a site.
int Building::getGuiY() const {
    const int roof = WorldObject::getGuiY();
    if (completed || !actionComponent || actionComponent->getMaxStep() < 1) return roof;
    // With a getMaxStep of 3 and a getCurrentStep of 1 the share is 2/4, and the result lies
    // halfway between the node's y and the roof. The min stops a step past the last from going
    // beyond the roof.
    const double share = (actionComponent->getCurrentStep() + 1.0) / (actionComponent->getMaxStep() + 1);
    return int(std::lerp(double(node->y()), double(roof), std::min(share, 1.0)));
}

void Building::finishBuilding() {
    // Keeps a second call from reporting the same construction to the server and the quests twice.
    if (completed || destroyed()) return;
    G::c2s->completeBuilding(getAnchor(), id);
    G::questReqDispatcher->update(QuestRequirementType::FINISH_BUILDING, id);
    G::unlockMgr->checkIfBuildingUnlockedSomething(id);
    complete();
    celebrate();
}

// The site's behaviour ends while its work and machine still exist; forgetWork then drops them
// before the next behaviour sets up its own. That one gets neither setOwner nor init here, so it
// has to take its owner from the onCompletion call in beginWork.
void Building::complete() {
    completed = true;
    buildingBehaviour->onCompletion(*this);
    forgetWork();
    buildingBehaviour = BuildingBehaviourFactory::getBuildingBehaviour(*this);
    beginWork();
}

void Building::beginWork() {
    buildingBehaviour->onCompletion(*this);
    listenToMachine();
}

// At the middle of its front.
void Building::celebrate() const {
    std::vector<Point> tiles = getBaseTilePosition();
    // Needs at least one point, which is why getBaseTilePosition falls back to the base class when
    // the clip has no tiles. Tiles with x from 100 to 300 put the effect at 200.
    const auto across = std::ranges::minmax(tiles, {}, &Point::x);
    const double front = std::ranges::max(tiles, {}, &Point::y).y;
    Celebration::start(node, int((across.min.x + across.max.x) / 2), int(front + 0.2 * Config::TRANSFORMED_TILE_HEIGHT),
                       "finish_build");
}

void Building::removeEmployee(std::string_view friendId, const std::vector<std::string>& coworkers) {
    if (!completed) {
        if (Value hired = buildingServerState["state"]["data"]; hired.isList())
            std::erase(hired.edit(), Value(friendId));
        return;
    }
    buildingBehaviour->destroy();
    forgetWork();

    // Places that no neighbour holds were bought.
    Value hired = Value::list({coworkers.begin(), coworkers.end()});
    // One cost entry is not a place: 5 entries mean 4 places. A single coworker is then filled up
    // with tutor ids to 3, and one place stays open. The max keeps an empty list from wrapping
    // around, as size_t has no negative values.
    const std::size_t places = std::max<std::size_t>(data["completition_cost"].size(), 1) - 1;
    while (hired.size() + 1 < places) hired.push(GameEnum::TUTOR_ID);
    if (!buildingServerState.isObject()) buildingServerState = Value::object();
    buildingServerState.set("state", {{"state_id", HIRING}, {"data", hired}});

    // raiseScaffolding does nothing while this flag is set, so it is cleared before the callback
    // is registered.
    completed = false;
    buildingBehaviour = make<IncompleteBuildingBehaviour>();
    buildingBehaviour->init(*this);
    getClip()->callAfterLoad(bind(this, &Building::raiseScaffolding));
    buildingBehaviour->setState(buildingServerState["state"]);
}

// What one behaviour has set up is not for the next.
void Building::forgetWork() {
    // The exchange empties the field before destroy runs, so code that destroy calls back finds no
    // work here rather than work that is half gone.
    if (const auto work = std::exchange(actionComponent, nullptr)) work->destroy();
    if (const auto machine = std::exchange(dfa, nullptr)) machine->destroy();
    hudIndicator->hide();
    animationFx_->disable();
}

// --- Left to its behaviour

void Building::performAction(const Value& boostData) {
    // In move mode a tap can only pick the building up; the behaviour does not hear of it, even
    // when the row says it is not movable.
    if (G::stateMgr->isInMoveMode()) {
        if (canActivateEditMode()) startMovePlaced();
        return;
    }
    if (!isPlaced) return;
    playTapAnimation();
    // A behaviour may answer true only once it has set actionComponent, because the tap is queued
    // there.
    if (buildingBehaviour->checkIfHaveToWalkForAction())
        actionComponent->queueAction(boostData);
    else if (!attemptShowingStateChangeDialog())
        buildingBehaviour->performBuildingAction();
}

void Building::friendAction() {
    // When no energy is needed, the base class's path is skipped and the behaviour answers the
    // visitor directly.
    if (buildingBehaviour->isEnergyRequired()) return WorldObject::friendAction();
    onFriendAction();
}

Value Building::getExtraCommandParameters() const {
    const Value own = buildingBehaviour->getExtraCommandParameters();
    return own.isNothing() ? WorldObject::getExtraCommandParameters() : own;
}

// The methods from here to getIllegalStashText forward without a test, so buildingBehaviour has to
// be set first, which created does.
void Building::onFriendAction() { buildingBehaviour->onFriendAction(); }
void Building::friendHelpEffect() { buildingBehaviour->friendHelpEffect(); }
bool Building::isPlayersActionAvailable() const { return buildingBehaviour->isPlayersActionAvailable(); }
std::string Building::getFriendActionIndicatorId() const { return buildingBehaviour->getFriendActionIndicatorId(); }
std::string Building::getOrboSpeedUpStat() const { return buildingBehaviour->getOrboSpeedUpStat(); }
std::string Building::getOrboSpeedUpId() const { return buildingBehaviour->getOrboSpeedUpId(); }
void Building::advanceTime() { buildingBehaviour->advanceTime(); }
void Building::infiniteWait() { buildingBehaviour->infiniteWait(); }
bool Building::canStash() const { return buildingBehaviour->canStash(); }
std::string Building::getIllegalStashText() const { return buildingBehaviour->getIllegalStashText(); }

// --- Effects, at the attachment points of its clip

std::vector<MetaNode> Building::pointsWith(std::string_view partOfName) const {
    // Matches any part of a name, so "tile" also finds a point called "tile_2".
    // getBaseTilePosition narrows this to the exact name, while addMagicDust takes them all.
    std::vector<MetaNode> points;
    for (const MetaNode& point : metaNodes(*getClip()))
        if (point.name.find(partOfName) != std::string::npos) points.push_back(point);
    return points;
}

void Building::playState(std::string_view stateId) {
    // Every state other than WORK switches the effects off, unknown names included.
    if (stateId == BuildingsStates::WORK) return animationFx_->enable();
    animationFx_->disable();
}

void Building::addGlow(const std::string& glowType, int count) { addGlowAt(pointsWith("glow"), glowType, count); }

void Building::addMagicDust() {
    // Children mean that the dust is already there; without this test a second call would add
    // another layer.
    if (magicDustNode->numChildren() > 0) return;
    for (const MetaNode& tile : pointsWith("tile")) addMagicDustAt(tile, int(Chance::next() * dustFrames));
}

void Building::finishPlaceAnimation() {
    hudIndicator->updateDisplayPosition();
    const std::vector<MetaNode> left = pointsWith("puff_l"), right = pointsWith("puff_r");
    // With a point on one side only, neither puff is shown.
    if (left.empty() || right.empty()) return;
    addPuff("fx_puff")->setPosition(right[0].x, right[0].y);
    const Ref<lumencore::Node> mirrored = addPuff("fx_puff");
    mirrored->setPosition(left[0].x, left[0].y);
    mirrored->setScaleX(-1);
}

// --- Its base

Building::BaseOffset Building::createBaseOffset() const {
    // The cell that holds 2 is the anchor, and the offsets lead from it back to the first column
    // and row. A mask of 3 columns and 2 rows with its 2 at column 1, row 1 gives -1, -1, 2, 1.
    // The last two are counts less one. Without such a cell the default offset is used.
    const Value mask = G::cnt->getData(Tables::OBJECT_MASK, id, {}, "object_id")["mask"];
    for (int column = 0; column < int(mask.size()); ++column)
        for (int row = 0; row < int(mask[column].size()); ++row)
            if (mask[column][row] == 2) return {-column, -row, int(mask.size()) - 1, int(mask[column].size()) - 1};
    return {};
}

// Until its clip has loaded, its anchor stands for all.
std::vector<Point> Building::getBaseTilePosition() const {
    std::vector<Point> tiles;
    for (const MetaNode& point : pointsWith("tile"))
        if (point.name == "tile") tiles.push_back({point.x, point.y});
    return tiles.empty() ? WorldObject::getBaseTilePosition() : tiles;
}

// --- Walkers stop in front of it: below its last row, beside its last column, and before the lower half of its first.

void Building::getEndNodes(const PathfinderNode&, PathNodes& endNodes) const {
    // There are two path nodes to a tile, and tile centres have odd numbers. A base of 2 by 2
    // tiles with its first tile at column 5, row 5 has left and top 11, right and bottom 13.
    // Walkers may then stop at y 14 for x 10 to 14, at x 14 for y 10 to 14, and at x 10 only for y
    // 12 to 14.
    const int left = 2 * (getAnchor().column + baseOffset.left) + 1, top = 2 * (getAnchor().row + baseOffset.top) + 1;
    const int right = left + 2 * baseOffset.width, bottom = top + 2 * baseOffset.height;
    const auto add = [&](int x, int y) {
        if (PathfinderNode* node = PathFinder::getNode(x, y)) endNodes.push_back(node);
    };
    for (int x = left - 1; x <= right + 1; ++x) add(x, bottom + 1);
    for (int y = top - 1; y <= bottom + 1; ++y) {
        if (2 * (bottom + 1 - y) <= bottom - top + 2) add(left - 1, y);
        add(right + 1, y);
    }
}

bool Building::optionalCornerReqMet(const PathfinderNode& targetNode) const {
    const int left = 2 * (getAnchor().column + baseOffset.left) + 1, top = 2 * (getAnchor().row + baseOffset.top) + 1;
    // True within one node of the first or the last tile centre. With first 11 and length 2, that
    // is 10 to 12 or 14 to 16, but not 13. Both axes have to agree, so only nodes around the four
    // corner tiles pass.
    const auto isNear = [](int place, int first, int length) {
        return std::abs(place - first) <= 1 || std::abs(place - first - 2 * length) <= 1;
    };
    return isNear(targetNode.x, left, baseOffset.width) && isNear(targetNode.y, top, baseOffset.height);
}

// --- Leaving the map

Value Building::createStashDataObject() const {
    return stashRecord(Tables::STASH_BUILDINGS, data["building_type"].text());
}

void Building::removeFromLayer() {
    WorldObject::removeFromLayer();
    G::sndEffectMgr->playEffect("put_foundation");
}

void Building::stash() {
    if (isStashable()) WorldObject::stash();
}

// In the stash it keeps its helpers.
void Building::leaveVillage(Leaving how) {
    G::bldgMgr->buildingStashed(*this);
    if (how == Leaving::forGood) Friends::freeEmployees(id);
    WorldObject::leaveVillage(how);
}

void Building::destroy() {
    if (destroyed()) return;
    // Holds the building until the method ends, since leaving the dictionary or the map could
    // release the last other reference to it.
    const Ref<Building> self = this;
    animationFx_->disable();
    buildingServerState = {};
    G::bldgsUtil->removeWorldObjectFromDictionary(this);
    WorldObject::destroy();
    // Comes after the base class's destroy, in keeping with the order that IBuildingBehaviour
    // promises.
    buildingBehaviour->destroy();
    Celebration::cancelDelayed();
}

}  // namespace fern
