#pragma once

#include "hud/buttons/MobileHudAnimatedButton.h"

namespace fern {

// The button of the wand. It shows how many the player has, and waves now and then.
class MobileMagicWandElement : public MobileHudAnimatedButton {
public:
    MobileMagicWandElement();
    ~MobileMagicWandElement() override;

    void reinitAfterReload();  // at the first set-up too

private:
    void onStatusChanged(const std::string& name);
    void teaseWhenDue();

    Ref<GUITextField> count_;
    double wandTeaseTimeStep_;  // milliseconds
    std::int64_t wandTeaseTimestamp_ = 0;
};

}  // namespace fern
