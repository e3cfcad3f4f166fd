/*
 * Places a sign by the object standing on its tile, or by the tile itself when it is empty, and
 * takes the friend's action icon from the same source.
 */
#include "hud/indicators/TileHudIndicator.h"

#include "core/G.h"
#include "media/Layers.h"
#include "world/WorldObject.h"

namespace fern {

// Index 0 puts it beneath the other children of the layer.
void TileHudIndicator::addToLayer() { G::layers->ingameHudLayer->addChildAt(node, 0); }

Point TileHudIndicator::getPosition() const {
    if (!tile_->collider) return tile_->transformedCenter;
    return {double(tile_->collider->getGuiX()), double(tile_->collider->getGuiY())};
}

std::string TileHudIndicator::getFriendActionIndicatorId() const {
    return tile_->collider ? tile_->collider->getFriendActionIndicatorId() : IndicatorIcon::GOLD;
}

void TileHudIndicator::destroy() {
    // The sign lets go of its tile here, so its place and icon must not be asked for afterwards.
    tile_ = nullptr;
    BaseHudIndicator::destroy();
}

}  // namespace fern
