#pragma once

namespace fern {

class WorldObject;

// A colour that pulses on an object of the map, a second up and a second down, until it is stopped.
struct TweenUtil {
    struct Color {
        double red, green, blue;  // what is added at the height of the pulse, 0 to 1
    };

    static void fadeIn(WorldObject& object, Color color);
    static void fadeOut(WorldObject& object, Color color);
    static void stopEffect(WorldObject& object);  // ends every other tween of its node too
};

}  // namespace fern
