/*
 * Stacks a chest picture and a tick on a tappable frame. The chest ignores the mouse, so that it
 * does not take taps meant for the frame; `setSelected` shows the tick and enlarges the chest.
 */
#include "shop/bank/ChestSelectionSlot.h"

#include "gui/widgets/Widgets.h"

namespace fern {

ChestSelectionSlot::ChestSelectionSlot(std::string_view quality, const Callback<>& tapped) {
    containerId = quality;
    addImage("collection_frame_wood")->addListener("touchTap", unowned([tapped] { tapped(); }));
    chest_ = add(GUIAssets::getImage(containerId + "_chest"));
    chest_->setMouseEnabled(false);
    tick_ = addImage("thick_green_ipad", {62, 40});
    setSelected(false);
}

ChestSelectionSlot::~ChestSelectionSlot() = default;

void ChestSelectionSlot::setSelected(bool isSelected) {
    tick_->setVisible(isSelected);
    chest_->setScale(isSelected ? 0.909 : 0.8);
}

}  // namespace fern
