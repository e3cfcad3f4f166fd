#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class GUIProgressBar;

// A counter of the top bar.
class MobileBasicElementHud : public GUIContainer {
public:
    // Its texts. The bar lays those of all counters above all their pictures, so that it is drawn in two calls.
    const Ref<GUIContainer> labels = make<GUIContainer>();

    virtual void update() = 0;  // from what the player has now
    void animate();             // a bounce under the finger

    void setScaleX(double scale) override;
    void setScaleY(double scale) override;

protected:
    Ref<GUIProgressBar> addBar(std::string_view style, double barWidth);
};

}  // namespace fern
