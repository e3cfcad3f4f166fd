/*
 * Opens a gift box and swaps it for the decoration inside. The finished command starts the opening
 * animation, while the server's answer arrives through handleData on its own schedule. Both paths
 * end in trySwap, which waits until the box is open and the reward is known, so their order does
 * not matter.
 */
#include "buildings/decorations/DecoGiftBoxBehaviour.h"

#include "buildings/decorations/Decoration.h"
#include "buildings/decorations/Joint.h"
#include "buildings/Look.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/IndicatorIcon.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int NUM_SNOWS = 3;
constexpr double OFFSET_RANGE_X = 50, OFFSET_RANGE_Y = 50;
constexpr double longestOpening = 3;  // a clip that nobody sees stands still

}  // namespace

DecoGiftBoxBehaviour::DecoGiftBoxBehaviour(Decoration& owner) : DecoBehaviour(owner) {
    // This has to come first, as it creates the action component that the next line listens to.
    offerWork(1);
    decoration.actionComponent->commandCompleted.add(bind(this, &DecoGiftBoxBehaviour::open), -1);
}

void DecoGiftBoxBehaviour::performAction(const Value& boostData) {
    if (!isOpened_) decoration.actionComponent->queueAction(boostData);
}

void DecoGiftBoxBehaviour::setIndicator() { decoration.hudIndicator->show(IndicatorIcon::SEND_TO_WORK); }

void DecoGiftBoxBehaviour::open() {
    isOpened_ = true;
    decoration.hudIndicator->hide();
    const Ref<lumencore::Clip>& box = decoration.getClip();
    box->playAnimation("1", 0, 1);
    box->addSingleTimeListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &DecoGiftBoxBehaviour::onClipCompleted));
    // The end of the animation or this timer, whichever is first, marks the box as open. The later
    // call merely tries the swap again.
    platform::Tween::delayedCall(longestOpening, bind(this, &DecoGiftBoxBehaviour::onClipCompleted));
}

void DecoGiftBoxBehaviour::onClipCompleted() {
    isClipCompleted_ = true;
    trySwap();
}

void DecoGiftBoxBehaviour::handleData(const Value& data) {
    const Value reward = G::cnt->getData(Tables::DECORATIONS, data["id"]);
    // An id without a row in the table is ignored, and so is any answer after the first accepted
    // one.
    if (!reward.has("id") || !rewardId_.empty()) return;
    rewardId_ = reward["id"].toText();

    const Ref<lumencore::Clip> inside = Look{reward["symbol_id"].toText(), joinedAnimation(jointOf(reward), {})}.clip();
    decoration.node->addRenderable(inside);
    for (int i = 0; i < NUM_SNOWS; ++i) addSnow();
    // The box may have finished opening before the answer came, so the swap is tried again here.
    inside->callAfterLoad(bind(this, &DecoGiftBoxBehaviour::trySwap));
}

void DecoGiftBoxBehaviour::addSnow() {
    const Ref<lumencore::Node> snow = make<lumencore::Node>();
    // The offsets are spread evenly around the node's origin, from -25 to 25 on each axis.
    snow->setX(Chance::between(-OFFSET_RANGE_X / 2, OFFSET_RANGE_X / 2));
    snow->setY(Chance::between(-OFFSET_RANGE_Y / 2, OFFSET_RANGE_Y / 2));
    snow->addRenderable(Look{"fx_tap_snow"}.clip(1));
    decoration.node->addChild(snow);
}

void DecoGiftBoxBehaviour::trySwap() {
    if (!isClipCompleted_ || rewardId_.empty() || decoration.destroyed()) return;
    // The anchor is read while the box still stands, and the box leaves before the reward is
    // created on the same tile.
    const TileCoords place = decoration.getAnchor();
    decoration.leaveVillage(WorldObject::Leaving::forGood);
    Decoration::createFromSaved(place.column, place.row, {{"id", rewardId_}});
}

}  // namespace fern
