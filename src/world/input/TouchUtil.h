#pragma once

#include <optional>

#include "core/PerGame.h"
#include "lumencore/scene/Node.h"

namespace fern {

// Drags what is in the player's hand.
class TouchUtil {
public:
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
