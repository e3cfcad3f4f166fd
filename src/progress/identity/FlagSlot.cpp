/*
 * Draws the card of one language and reports taps through `tapped`; it does not select itself, so
 * the owner must call setSelected.
 */
#include "progress/identity/FlagSlot.h"

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/IText.h"
#include "gui/windows/Frames.h"

namespace fern {

FlagSlot::FlagSlot(const Value& language) {
    containerId = language["id"].toText();
    const Rectangle card{-width / 2, -height / 2, width, height};
    addStretched(*this, "card", card)->addListener("touchTap", bind(this, [this] { tapped.dispatch(); }));
    highlight_ = addStretched(*this, "card_gold", card);
    add(GUIAssets::getImage(language["flag_img"].text(), "flags/"), {0, -26, 2.1})->setMouseEnabled(false);
    addForeignText("choose_language", {16 - width / 2, 48, width - 32, 40}, language["name"].text());
    tick_ = addImage("thick_green_ipad", {width / 2 - 34, 34 - height / 2});
    // Both lie above the card that listens for taps, so they must let the mouse through; otherwise
    // a tap on a selected card would miss it.
    for (const auto& part : {highlight_, tick_}) part->setMouseEnabled(false);
    setSelected(false);
}

void FlagSlot::setSelected(bool selected) {
    highlight_->setVisible(selected);
    tick_->setVisible(selected);
}

}  // namespace fern
