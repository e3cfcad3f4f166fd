#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// One of the three chests to look into. Its `containerId` is its quality.
class ChestSelectionSlot : public GUIContainer {
public:
    ChestSelectionSlot(std::string_view quality, const Callback<>& tapped);
    ~ChestSelectionSlot() override;

    void setSelected(bool isSelected);

private:
    Ref<GUIImage> chest_;
    Ref<GUIImage> tick_;
};

}  // namespace fern
