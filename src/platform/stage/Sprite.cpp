/*
 * Decides where a sprite is touched: by its hit area if it has one, otherwise by its drawing and
 * children.
 */
#include "platform/stage/Sprite.h"

namespace fern::platform {

Sprite::Sprite() : graphics(bind(this, &Sprite::changed)) {}

bool Sprite::covers(Point point) const { return hitArea ? ownCovers(point) : Container::covers(point); }

bool Sprite::ownCovers(Point point) const {
    if (!hitArea) return graphics.contains(point);
    // From here up to the stage, then down into the area.
    const Matrix toArea = stageMatrix().then(hitArea->stageMatrix().inverted());
    return hitArea->covers(toArea.apply(point));
}

}  // namespace fern::platform
