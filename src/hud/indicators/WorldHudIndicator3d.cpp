/*
 * Ties a map sign to its owner: the owner's position updates move the node, and taps on the node
 * are dispatched again on the owner's node. The owner is held weakly, so the sign does not keep it
 * alive.
 */
#include "hud/indicators/WorldHudIndicator3d.h"

#include "core/G.h"
#include "media/Layers.h"

namespace fern {

void WorldHudIndicator3d::created() {
    BaseHudIndicator::created();
    // destroy() has to pass the same object and method to take this listener off again.
    owner_.lock()->addHudPositionUpdateListener(bind(this, &WorldHudIndicator3d::updateDisplayPosition));
    updateDisplayPosition();
    node->addListener("touchTap", bind(this, &WorldHudIndicator3d::onTap));
}

void WorldHudIndicator3d::addToLayer() { G::layers->indicator->addChild(node); }

void WorldHudIndicator3d::show(std::string_view assetId) {
    BaseHudIndicator::show(assetId);
    // A call without a name only shows the sign again and leaves it where it is.
    if (!assetId.empty()) updateDisplayPosition();
}

Point WorldHudIndicator3d::getPosition() const {
    // The owner must still be alive here, unlike in onTap() and destroy(), which check for it.
    const Ref<IWorldInteractive> owner = owner_.lock();
    return {double(owner->getGuiX()), double(owner->getGuiY())};
}

void WorldHudIndicator3d::updateDisplayPosition() {
    const Point place = getPosition();
    node->setPosition(place.x, place.y);
}

void WorldHudIndicator3d::onTap(const lumencore::Parameter& tap) {
    if (const Ref<IWorldInteractive> owner = owner_.lock(); owner && enabled)
        owner->getNode()->dispatch("touchTap", tap);
}

void WorldHudIndicator3d::destroy() {
    if (const Ref<IWorldInteractive> owner = owner_.lock())
        owner->removeHudPositionUpdateListener(bind(this, &WorldHudIndicator3d::updateDisplayPosition));
    BaseHudIndicator::destroy();
}

}  // namespace fern
