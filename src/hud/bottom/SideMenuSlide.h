#pragma once

#include "platform/base/Object.h"
#include "platform/stage/Geometry.h"

namespace fern {

class Finger;
class GUIContainer;
class MobileInventorySlider;

// Opens and shuts the side menu when its tab is tapped or dragged.
class SideMenuSlide : public Object {
public:
    // `mode` holds the menu, and its units are pixels.
    SideMenuSlide(GUIContainer& mode, const Ref<MobileInventorySlider>& menu, Point openPlace, double scale);
    ~SideMenuSlide() override;

    Point closedPlace() const { return {closedX_, y_}; }
    void close();
    void restartShut(bool takesTouches);  // the mode has moved the menu, or is about to

private:
    void slide(bool opens);
    void onPressed(Point place);
    void onMoved(Point place);
    void onReleased(Point place);

    const Ref<MobileInventorySlider> menu_;
    const Ref<Finger> finger_;
    const double scale_, openX_, closedX_, y_;
    bool takesTouches_ = false;
    bool isOpen_ = false;  // from the moment in which it begins to open
    double startMenuX_ = 0;
    std::int64_t startTime_ = 0;
};

}  // namespace fern
