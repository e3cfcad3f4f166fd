#pragma once

#include <optional>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"
#include "world/map/TileCoords.h"

namespace fern {

// The dog's figure on the map. It walks, or plays an animation once and then does what it was told to do next.
class AnimalAvatar : public Object {
public:
    AnimalAvatar();

    const Ref<lumencore::Node> node = make<lumencore::Node>();

    void init(const TileCoords& tile);  // stands at its bottom corner
    // Ends whatever it does. False when there is no way.
    bool followPath(const TileCoords& destination, const Callback<>& completion, const TileCoords& start);

    void setJoyAnimation(const Callback<>& next = {});
    void setStayAnimation(const Callback<>& next = {});
    void setDigAnimation(const TileCoords& tile, const Callback<>& next);  // then steps aside, to its right corner

    void destroy();

private:
    void stop();
    void beginStep(Point from, Point to);
    void playOnce(const char* animation, const Callback<>& next);
    void onAnimationFinished();

    const Ref<lumencore::Clip> clip_;
    Callback<> animationCompletedAction_;
    std::optional<Point> placeAfterAnimation_;
};

}  // namespace fern
