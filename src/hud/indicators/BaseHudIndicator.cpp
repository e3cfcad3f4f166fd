/*
 * Manages the node and the clip of a map sign, from its entry in a layer and in the indicator
 * manager to its removal from both. Subclasses choose the layer and the place. Hiding for the
 * arrow keeps the clip for recoverFromArrow(), while hide() drops it.
 */
#include "hud/indicators/BaseHudIndicator.h"

#include "core/G.h"
#include "media/Clips.h"
#include "world/IndicatorManager.h"

namespace fern {

void BaseHudIndicator::created() {
    // A pure virtual call, which the constructor of this class could not make.
    addToLayer();
    G::newIndicatorMgr->add(this);
}

void BaseHudIndicator::show(std::string_view assetId) {
    setVisible(true);
    if (assetId.empty()) return;
    removeClip();
    name_ = assetId;
    clip_ = Clips::make(name_);
    node->addRenderable(clip_);
    playOnce();
}

void BaseHudIndicator::playOnce() {
    if (clip_) clip_->playAnimation("1", 0, 1, true);
}

void BaseHudIndicator::hide() {
    // Cleared so that a later recoverFromArrow() does not bring back a sign hidden for good reason
    // meanwhile.
    arrowIsActive_ = false;
    setVisible(false);
    removeClip();
}

void BaseHudIndicator::removeClip() {
    node->removeRenderables();
    clip_ = nullptr;
}

void BaseHudIndicator::setVisible(bool visible) {
    node->setVisible(visible);
    node->touchEnabled = visible;
}

void BaseHudIndicator::hideForArrow() {
    arrowIsActive_ = true;
    setVisible(false);
}

void BaseHudIndicator::recoverFromArrow() {
    if (std::exchange(arrowIsActive_, false)) show();
}

void BaseHudIndicator::setScales(double scaleX, double scaleY) {
    node->setScaleX(scaleX);
    node->setScaleY(scaleY);
}

void BaseHudIndicator::setRoom(double share) {
    // While the sign is aside the share is ignored; stepping back sets the full size, not the last
    // share.
    const double size = isAside_ ? 0.01 : share;
    setScales(size, size);
}

void BaseHudIndicator::stepAside(bool aside) {
    isAside_ = aside;
    setRoom(1);
}

void BaseHudIndicator::destroy() {
    hide();
    node->detachFromParent();
    // Last, since the manager is what keeps the sign.
    G::newIndicatorMgr->remove(this);
}

}  // namespace fern
