#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What the cards of the energy window share: a caption, a picture and the energy that they give, above their button.
class EnergySlot : public GUIContainer {
protected:
    EnergySlot(std::string_view slotId, Point size);

    void addFace(int energy, bool costsRunes);

    const Point size_;
    const Place buttonPlace_;
    const Value energySlotData_;

private:
    void showTooltip();
};

}  // namespace fern
