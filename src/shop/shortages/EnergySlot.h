#pragma once

#include "gui/controls/DoubleTapGuard.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// What the cards of the energy window share: a caption, a picture and the energy that they give, above their button.
class EnergySlot : public GUIContainer {
protected:
    explicit EnergySlot(std::string_view slotId);

    void addFace(std::string_view paper, int energy);

    inline static const Place buttonPlace{0, 128, 0.66, 0.76};
    const Value energySlotData_;
    DoubleTapGuard doubleTap_;

private:
    void showTooltip();
};

}  // namespace fern
