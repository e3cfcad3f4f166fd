/*
 * Takes the drawing's box over into the bounds and the hitmask, which thus always agree.
 */
#include "lumencore/scene/DebugSprite.h"

namespace fern::lumencore {

void DebugSprite::updateBounds() {
    const Rectangle box = sprite->bounds();
    bounds_ = {box.x, box.y, box.right(), box.bottom()};
    hitmask_.setBox(bounds_.left, bounds_.top, bounds_.right, bounds_.bottom);
}

}  // namespace fern::lumencore
