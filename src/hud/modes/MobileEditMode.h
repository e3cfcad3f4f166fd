#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

// While something is placed or moved. Its left button leads from placing to moving.
class MobileEditMode : public StripMode {
public:
    explicit MobileEditMode(double scale);
    ~MobileEditMode() override;

    void updateTexts() override;

private:
    void setupGraphics() override;
    void leave() override;
    void changeToMoving();

    Ref<GUIContainer> moveButton_;
    Ref<GUITextField> moveLabel_;
};

}  // namespace fern
