/*
 * Places a sprite with its optional picture and parent; destroy() sets the flag before the wipe,
 * so anything run by it sees isDestroyed().
 */
#include "gui/display/VekSprite.h"

#include "gui/display/DisplayUtil.h"

namespace fern {

VekSprite::VekSprite(platform::Container* parent, double x, double y, const Ref<platform::DisplayObject>& bitmap) {
    setPosition(x, y);
    if (bitmap) addChild(bitmap);
    if (parent) parent->addChild(this);
}

void VekSprite::destroy() {
    isDestroyed_ = true;
    DisplayUtil::wipe(*this);
}

}  // namespace fern
