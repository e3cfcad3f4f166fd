#pragma once

#include "hud/buttons/MobileHudAnimatedButton.h"

namespace fern {

// Leads to the stone circle, wherever that is: behind a lock, in the shop, in the stash or on the map.
class MobileGachaButton : public MobileHudAnimatedButton {
public:
    MobileGachaButton();
    ~MobileGachaButton() override;

private:
    void buttonDown() override;
    void onVillageBuilt();
    void checkLock();
    void leadToStoneCircle();

    Value row_;
    Value lock_;
    Ref<GUIImage> padlock_;
};

}  // namespace fern
