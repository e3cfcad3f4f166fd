#pragma once

#include <optional>

#include "core/PerGame.h"
#include "world/WorldObject.h"

namespace fern {

// Drags the object that is being moved or placed.
class TouchUtil {
public:
    inline static Ref<WorldObject>& movedObject =
        perGame<Ref<WorldObject>>();  // from the start of the move to its end, dragged or not
    inline static std::optional<Point>& offset =
        perGame<std::optional<Point>>();                // how far the finger is from the object's node, in the world
    inline static bool& movingObject = perGame(false);  // a finger drags it

    // A finger on this node drags the object.
    static void registerIn(const Ref<lumencore::Node>& node);
    static void unregisterIn(const Ref<lumencore::Node>& node);

    static void touchStarted();
    static void touchEnded() { movingObject = false; }
    static bool swipeObject();  // once a frame; false when there is nothing to drag
};

}  // namespace fern
