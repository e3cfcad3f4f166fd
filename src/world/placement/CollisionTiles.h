#pragma once

#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The marks on the ground below something that is being placed, each red when its own tile is taken; and the tint of
// the thing: green where it fits, red where not. There the marks can be seen through it.
class CollisionTiles : public Object {
public:
    CollisionTiles();

    void setup(const std::vector<Point>& positions);
    // Shows them where the node is. There need not be a clip to tint.
    void attachAtNode(const Ref<lumencore::Node>& node, const Ref<lumencore::Clip>& clip);
    void updatePosition(Point point);
    void setCollision(bool colliding);
    void clear();

private:
    struct Mark {
        Ref<lumencore::Node> node;
        Ref<lumencore::Clip> clip;
        bool isTaken = false;  // as shown
    };

    const Ref<lumencore::Node> holder_ = make<lumencore::Node>();
    const Ref<lumencore::Material> red_, green_;
    std::vector<Mark> marks_;
    Ref<lumencore::Node> node_;
    Ref<lumencore::Clip> tinted_;
};

}  // namespace fern
