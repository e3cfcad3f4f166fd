#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class Finger;

// The switch for notifications, 158 units to the right of its origin. What it says counts when it is disposed of.
class MobileOptionsSwitch : public GUIContainer {
public:
    MobileOptionsSwitch();
    ~MobileOptionsSwitch() override;

    bool isOn() const { return isOn_; }

    void dispose() override;

private:
    void onPressed(Point place);
    void onMoved(Point place);
    void onReleased(Point place);
    void onTap();
    void setOn(bool on);
    void putKnob(double x);

    const Ref<Finger> finger_;
    Ref<GUIImage> green_, red_, knob_;
    bool isOn_ = false;
    bool isDragged_ = false;  // then the side on which the finger leaves decides
};

}  // namespace fern
