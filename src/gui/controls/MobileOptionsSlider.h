#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class Finger;

// A track of 378 units to the right of its origin, with a knob that the player drags.
class MobileOptionsSlider : public GUIContainer {
public:
    using Report = Callback<double, bool>;  // the percentage; whether the finger is still down

    // It reports once when its pictures are there, and after every drag; a continuous one during the drag too.
    MobileOptionsSlider(Report report, bool continuous, double initialPercent, int steps = 0);
    ~MobileOptionsSlider() override;

    void setSliderPercent(double percent);  // without a report
    void setSteps(int steps) { steps_ = steps; }

private:
    void onPressed(Point place);
    void onMoved(Point place);
    void onReleased(Point place);
    void slideTo(double length);
    void showLength(double length);

    const Report report_;
    const bool continuous_;
    int steps_;
    const Ref<Finger> finger_;
    Ref<GUIImage> fill_, knob_;
    double length_ = 0;  // of the fill
};

}  // namespace fern
