#pragma once

#include "gui/lists/GUIGridContainer.h"

namespace fern {

namespace platform {
class WheelEvent;
}
class Finger;

// A paged grid whose pages are turned by swiping. One that is made during the tutorial never swipes.
class GUISwipedGridContainer : public GUIGridContainer {
public:
    // A swipe turns the page when it is longer than the threshold; none means 250.
    GUISwipedGridContainer(int rows, int columns, int xOffset, int yOffset, double pageOffset = 1300,
                           double swipeThreshold = 0);
    ~GUISwipedGridContainer() override;

    bool scrollingAvailable = true;

private:
    void onPressed();
    void onReleased();
    void onWheel(platform::WheelEvent& event);
    double swipeDirection() const;  // negative towards the next page, 0 to stay

    const double minSwipeToPageChange_;
    Ref<Finger> finger_;
    int pageAtPress_ = 0;
};

}  // namespace fern
