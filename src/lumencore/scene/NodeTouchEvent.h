#pragma once

#include "lumencore/scene/Node.h"
#include "platform/stage/InputEvents.h"

namespace fern::lumencore {

// A touch of one node. Send it to the node under its type.
class NodeTouchEvent : public platform::TouchEvent {
public:
    // What the owner of a node sends when it goes away, so that whatever follows the node lets go.
    static constexpr EventType DESTROY = "destroy";

    NodeTouchEvent(Ref<Node> node, std::string type, double x, double y)
        : TouchEvent(std::move(type), 0, x, y), target(std::move(node)) {}

    const Ref<Node> target;
};

}  // namespace fern::lumencore
