/*
 * Offers one catch while the pond is available, and hides the pond the rest of the time.
 * `updateDisplay` sets the node, the effect and the indicator together from `isActionAvailable`,
 * and runs after a change of availability or of the player's status. A tap queues the hero's work;
 * when that is completed, `fishingCompleted` closes the pond and hands over to `FishingManager`.
 */
#include "buildings/special/FishingPond.h"

#include "buildings/Look.h"
#include "characters/heroes/HeroState.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/village/FishingManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "world/effects/AnimationFx.h"
#include "world/GameState.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {
constexpr int collectingText = 124;
}

FishingPond::FishingPond() : animationFx_(make<AnimationFx>()) {
    id = "fishing_pond";
    data = {{"id", id}};
}

FishingPond::~FishingPond() = default;

void FishingPond::created() {
    WorldObject::created();
    actionComponent = make<WorldObjectActionComponent>(
        *this, make<ActionDataObject>(HeroState::CROP, 4, WorldObjectCommandEnum::COLLECT_FISHING, collectingText),
        true);
    setClip(Look{"fishing_pond"}.clip());
    setupIndicator();
    animationFx_->setParent(node, getClip());
    G::player->statusChanged.add(bind(this, &FishingPond::updateDisplay));  // a new level may open fishing
    // Comes after the clip, the indicator and the effect's parent are set, since it switches all
    // of them to the first state.
    updateDisplay();
    G::fishMgr->addPond(this);
}

Ref<WorldObject> FishingPond::createFromSaved(int column, int row, const Value& saved) {
    const auto pond = make<FishingPond>();
    pond->addToMap(column, row);
    // Any state but "activated" leaves the pond hidden.
    pond->setAvailability(saved["state"] == "activated");
    return pond;
}

Ref<lumencore::Node> FishingPond::getPreviewNode(const Value&, int) {
    const auto nothing = make<lumencore::Node>();
    nothing->touchEnabled = false;
    return nothing;
}

void FishingPond::setAvailability(bool available) {
    isAvailable_ = available;
    updateDisplay();
}

bool FishingPond::isActionAvailable() const {
    return !G::stateMgr->isInFriendMode() && isAvailable_ && !G::fishMgr->isFishingLocked();
}

void FishingPond::updateDisplay() {
    const bool isPossible = isActionAvailable();
    node->setVisible(isPossible);
    if (isPossible) {
        animationFx_->enable();
        // A visible sign is left alone, because this also runs on changes of status that have
        // nothing to do with fishing.
        if (!hudIndicator->visible()) hudIndicator->show(IndicatorIcon::FISHING_ROD);
    } else {
        animationFx_->disable();
        hudIndicator->hide();
    }
}

// The hero stands at the water's edge.
void FishingPond::getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const {
    PathNodes around;
    PathFinder::addNodesAround(anchorNode, around);
    for (PathfinderNode* edge : around) {
        if (!edge) continue;
        // Path nodes and map tiles count from different origins, so the step from the anchor node
        // is applied to the pond's own anchor. With the anchor node at (10, 4), the edge (11, 4)
        // and the pond at column 30, row 7, the tile looked up is column 31, row 7. Edges over the
        // lake or off the map are dropped.
        const Ref<Tile> beyond =
            G::getTile(getAnchor().column + edge->x - anchorNode.x, getAnchor().row + edge->y - anchorNode.y);
        if (beyond && !beyond->isLake()) endNodes.push_back(edge);
    }
}

void FishingPond::performAction(const Value& boostData) {
    if (!isActionAvailable() || !G::stateMgr->isInNormalMode()) return;
    actionComponent->commandCompleted.addOnce(bind(this, &FishingPond::fishingCompleted));
    actionComponent->queueAction(boostData, FishingManager::fishingCost());
}

void FishingPond::fishingCompleted() {
    // Hides the pond at once, so that it cannot be fished a second time.
    setAvailability(false);
    G::fishMgr->initChecking();
}

void FishingPond::destroy() {
    // Holds the pond until the last line, as the base class may give up other references to it.
    const Ref<FishingPond> self = this;
    WorldObject::destroy();
    animationFx_->disable();
    G::player->statusChanged.remove(bind(this, &FishingPond::updateDisplay));
}

}  // namespace fern
