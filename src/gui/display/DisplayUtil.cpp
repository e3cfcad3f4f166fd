/*
 * Helpers that attach, swap, strip and tear down objects of the display list. Several hold a
 * reference of their own during the work, because leaving the parent may drop the last other one.
 */
#include "gui/display/DisplayUtil.h"

#include "gui/display/VekMovieClip.h"
#include "gui/display/VekSprite.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Container;
using platform::DisplayObject;

void DisplayUtil::addTo(Container& parent, const Ref<DisplayObject>& object, double x, double y, double scaleX,
                        double scaleY, double rotation) {
    object->setPosition(x, y);
    if (scaleX != 1) object->setScaleX(scaleX);
    if (scaleY != 1) object->setScaleY(scaleY);
    object->setRotation(rotation);
    parent.addChild(object);
}

Ref<DisplayObject> DisplayUtil::removeChild(const Ref<DisplayObject>& object) {
    if (!object || !object->parent()) return nullptr;
    // The argument may be a reference to the very place that the removal empties, so the copy is
    // what gets returned.
    const Ref<DisplayObject> removed = object;
    removed->removeFromParent();
    return removed;
}

void DisplayUtil::replace(DisplayObject& object, const Ref<DisplayObject>& other) {
    Container* parent = object.parent();
    if (!parent) return;
    // The new one goes in first, while the index of the old one still holds; the old one moves up
    // by one and is then taken out.
    parent->addChildAt(other, parent->indexOf(&object));
    object.removeFromParent();
}

void DisplayUtil::wipe(platform::Sprite& sprite) {
    const Ref<platform::Sprite> alive = &sprite;
    platform::Tween::killOf(&sprite);
    sprite.setFilters({});
    sprite.graphics.clear();
    sprite.removeFromParent();
}

void DisplayUtil::destroyChildren(Container& container) {
    // Takes the last child each time, until there is none to remove. Each child is out of the
    // container before its own children and then itself are destroyed.
    while (const auto child = removeChild(container.childAt(container.childCount() - 1))) {
        if (const auto inner = refCast<Container>(child)) destroyChildren(*inner);
        if (const auto sprite = refCast<VekSprite>(child)) sprite->destroy();
        if (const auto clip = refCast<VekMovieClip>(child)) clip->destroy();
    }
}

}  // namespace fern
