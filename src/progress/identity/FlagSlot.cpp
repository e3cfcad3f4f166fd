#include "progress/identity/FlagSlot.h"

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIUnicodeTextField.h"

namespace fern {

FlagSlot::FlagSlot(const Value& language) {
    containerId = language["id"].toText();
    addImage("language_card")->addListener("touchTap", bind(this, [this] { tapped.dispatch(); }));
    highlight_ = addImage("language_card_active");
    add(GUIAssets::getImage(language["flag_img"].text(), "flags/"), {0, -22})->setMouseEnabled(false);
    name_ = add(make<GUIUnicodeTextField>("choose_language", 200, 36, language["name"].text()), {-100, 28});
    tick_ = addImage("thick_green_ipad", {0, 44, 0.7});
    for (const auto& part : {highlight_, tick_}) part->setMouseEnabled(false);
    setSelected(false);
}

void FlagSlot::setSelected(bool selected) {
    highlight_->setVisible(selected);
    tick_->setVisible(selected);
    name_->setVisible(!selected);
}

}  // namespace fern
