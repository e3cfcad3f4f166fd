#pragma once

#include "lumencore/scene/Node.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

// Bounces above everything and points at a node, until that says "destroy". Its tip is its origin.
class TutorialArrow : public Object {
public:
    static constexpr std::string_view CORNER_LEFT = "corner_left";

    // The options are [offset x, offset y, "up" or "corner_left" or "corner_right"].
    TutorialArrow(const Ref<lumencore::Node>& target, const Value& options, double scaleFactor);

    const Ref<lumencore::Node> node = make<lumencore::Node>();

    void destroy();

private:
    void update();

    const Ref<lumencore::Node> target_;
    const Point offset_;
};

}  // namespace fern
