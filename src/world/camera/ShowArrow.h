#pragma once

#include <string>

#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"

namespace fern {

class IActionObject;

namespace lumencore {
class Clip;
}

// The one arrow that answers "show me". It hops over an object or beside a point of the map, but not before the
// tutorial is over, which has arrows of its own.
class ShowArrow : public Object {
public:
    ShowArrow();
    ~ShowArrow() override;

    void showArrowOnGameObject(IActionObject& target);  // until that is tapped, lifted or destroyed
    void showArrowOnMap(Point point, std::string_view id);

    void removeArrow();
    void removeFrom(const IActionObject& target);      // if it points there
    void removeFromMap(std::string_view id);           // if it was shown for this id
    void removeWhenReqDone(std::string_view reqType);  // at the next report of this type, whatever its object

    bool isShown() const;

private:
    void showAt(Point point, bool takesTaps);
    void coverHops();
    void onTap(const lumencore::Parameter& tap);

    const Ref<lumencore::Node> arrowNode_ = make<lumencore::Node>();
    Ref<lumencore::Clip> arrowClip_;  // made when it is first shown
    WeakRef<IActionObject> currentTarget_;
    std::string questReqType_;
    std::string removalId_;
};

}  // namespace fern
