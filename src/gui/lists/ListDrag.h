#pragma once

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class WheelEvent;
}
class Finger;
class GUIContainer;
class GUIScrollView;
class ScrollBar;

// Lets the player drag a list and send it coasting, for as long as its owner keeps this and no other window lies on
// top.
//
//     drag_ = make<ListDrag>(list_);
//     drag_->setScrollBar(bar_);
class ListDrag : public Object {
public:
    // A drag begins anywhere on the screen, unless a widget is named on which it has to.
    explicit ListDrag(const Ref<GUIScrollView>& list, const Ref<GUIContainer>& beginsOn = nullptr);
    ~ListDrag() override;

    Signal<> began;

    void setScrollBar(const Ref<ScrollBar>& bar);  // which then follows the list, and leaves after a drag
    void setEnabled(bool enabled);                 // off for a list that is too short to scroll
    bool isDragging() const;

private:
    void onPressed();
    void onMoved();
    void onReleased();
    void onWheel(platform::WheelEvent& event);
    bool isUnder(Point onScreen) const;
    void moveScrollBar();
    double along(Point way) const;

    const Ref<GUIScrollView> list_;
    const Ref<GUIContainer> beginsOn_;
    const Ref<Finger> finger_;
    Ref<ScrollBar> scrollBar_;
    bool enabled_ = true;
    int wheelItem_ = 0;  // where the wheel leads
};

}  // namespace fern
