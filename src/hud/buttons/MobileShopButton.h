#pragma once

#include "hud/buttons/MobileHudAnimatedButton.h"

namespace fern {

// The stall in the lower right corner.
class MobileShopButton : public MobileHudAnimatedButton {
public:
    MobileShopButton();
    ~MobileShopButton() override;

    void deactivateAnimation() override;

private:
    void buttonDown() override;
    void updateText();

    const Ref<GUIContainer> labelHolder_;
    const Ref<GUITextField> label_;
};

}  // namespace fern
