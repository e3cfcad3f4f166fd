#pragma once

#include <optional>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The marks on the ground below something that is being placed, and its tint: green where it fits, red where not.
class CollisionTiles : public Object {
public:
    CollisionTiles();

    void setup(const std::vector<Point>& positions);
    // Shows them where the node is. There need not be a clip to tint.
    void attachAtNode(const lumencore::Node& node, const Ref<lumencore::Clip>& clip);
    void updatePosition(Point point) { holder_->setPosition(point.x, point.y); }
    void setCollision(bool colliding);
    void clear();

private:
    const Ref<lumencore::Node> holder_ = make<lumencore::Node>();
    const Ref<lumencore::Material> red_, green_;
    std::vector<Ref<lumencore::Clip>> marks_;
    Ref<lumencore::Clip> tinted_;
    std::optional<bool> colliding_;  // as shown
};

}  // namespace fern
