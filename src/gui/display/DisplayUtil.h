#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

struct DisplayUtil {
    // On top of the parent's children. A scale of 1 leaves the object the one that it has.
    static void addTo(platform::Container& parent, const Ref<platform::DisplayObject>& object, double x, double y,
                      double scaleX = 1, double scaleY = 1, double rotation = 0);
    // Gives the object; nothing when there is none, or when it had no parent.
    static Ref<platform::DisplayObject> removeChild(const Ref<platform::DisplayObject>& object);
    // Puts another in its place among its parent's children, if it has a parent.
    static void replace(platform::DisplayObject& object, const Ref<platform::DisplayObject>& other);

    static void wipe(platform::Sprite& sprite);                   // no tweens, filters, drawing or parent any more
    static void destroyChildren(platform::Container& container);  // and theirs, the deepest first
};

}  // namespace fern
