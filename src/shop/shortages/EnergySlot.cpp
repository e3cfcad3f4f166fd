/*
 * Draws what the energy cards have in common, from the data row that `slotId` names. Places are
 * measured from the card's centre and derived from `size_`. A subclass calls addFace() and then
 * puts its own button at `buttonPlace_`, in the strip that the face leaves free at the bottom.
 */
#include "shop/shortages/EnergySlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

EnergySlot::EnergySlot(std::string_view slotId, Point size)
    : size_(size), buttonPlace_(0, size.y / 2 - 52, (size.x - 32) / 310, 0.84),
      energySlotData_(G::cnt->getData(Tables::ENERGY_SLOTS, slotId)) {}

void EnergySlot::addFace(int energy, bool costsRunes) {
    const double left = -size_.x / 2, top = -size_.y / 2;
    // On a card 300 high this runs from -88 to 48: 62 below the upper edge for the caption, 102
    // above the lower one for the button.
    const Rectangle view{left + 16, top + 62, size_.x - 32, size_.y - 164};
    const double middle = view.y + view.height / 2;
    addStretched(*this, costsRunes ? "card_violet" : "card", {left, top, size_.x, size_.y});
    addText("heading_small", {view.x, top + 12, view.width, 46}, G::cnt->getLockit(energySlotData_["caption"]),
            {.vAlign = IText::MIDDLE, .multiline = false});
    addStretched(*this, costsRunes ? "inset_violet" : "inset", view);
    ResourceParts::addPicture(*this, "resources/" + energySlotData_["img"].toText(), {-size_.x / 6, middle}, 110);
    addImage("energy_upper_bar", {size_.x / 10, middle});
    addText("ink", {size_.x / 10 + 28, middle - 20, 80, 40}, "+" + std::to_string(energy),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // Without a hint there is no help button, and so no way to an empty tooltip.
    if (energySlotData_["hint1"].toInt() <= 0) return;

    addHelpButton(*this, {view.right() - 24, view.y + 24}, bind(this, &EnergySlot::showTooltip));
}

void EnergySlot::showTooltip() {
    const Value& slot = energySlotData_;
    G::popwMgr->addPopupOnTop(PopupEnum::TOOLTIP_GENERIC,
                              {"thumbnails/" + slot["img"].toText() + ".png", slot["caption"], slot["hint1"]});
}

}  // namespace fern
