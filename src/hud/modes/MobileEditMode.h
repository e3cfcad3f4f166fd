#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

// While something is placed or moved. Its left button leads from placing to moving.
class MobileEditMode : public StripMode {
public:
    explicit MobileEditMode(double scale);
    ~MobileEditMode() override;

    void displayMode() override;
    void deactivateMode() override;

private:
    void setupGraphics() override;
    void updateTexts() override;
    void leave() override;
    void changeToMoving();

    Ref<GUIContainer> moveButton_;
    Ref<GUITextField> moveLabel_;
    // The way from placing to moving leads through the normal mode for a frame, and the strip stays where it is.
    bool skipsSlideOut_ = false;
    bool skipsSlideIn_ = false;
};

}  // namespace fern
