#include "shop/shortages/EnergySlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

EnergySlot::EnergySlot(std::string_view slotId) : energySlotData_(G::cnt->getData(Tables::ENERGY_SLOTS, slotId)) {}

void EnergySlot::addFace(std::string_view paper, int energy) {
    addStretched(*this, paper, {-120, -180, 240, 360});
    addText("hint_2", {-104, -166, 208, 40}, G::cnt->getLockit(energySlotData_["caption"]), {.vAlign = IText::MIDDLE});
    ResourceParts::addPicture(*this, "resources/" + energySlotData_["img"].toText(), {0, -52});
    addImage("energy_upper_bar", {-26, 54});
    addText("hint_2", {6, 36, 90, 36}, "+" + std::to_string(energy), {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    if (energySlotData_["hint1"].toInt() <= 0) return;

    addHelpButton(*this, {82, -100}, bind(this, &EnergySlot::showTooltip));
}

void EnergySlot::showTooltip() {
    const Value& slot = energySlotData_;
    G::popwMgr->addPopupOnTop(PopupEnum::TOOLTIP_GENERIC,
                              {"thumbnails/" + slot["img"].toText() + ".png", slot["caption"], slot["hint1"]});
}

}  // namespace fern
