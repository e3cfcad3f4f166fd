#include "progress/identity/MobileNickNamePopup.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {
constexpr int longestNick = 12;
}

Ref<MobilePopupWindow> MobileNickNamePopup::create(const Value& arguments) {
    return make<MobileNickNamePopup>(arguments[0].toText());
}

MobileNickNamePopup::MobileNickNamePopup(std::string_view nickName) : MobilePopupWindow({.fullscreen = false}) {
    addImage("grass_ground_ipad", {0, 150, 3.4, 2});
    addImage("name_stone", {0, -10});
    addImage("gardener", {-310, 160});
    addImage("knight", {310, 160, -1, 1});
    add(make<GUIXButton>("mobile", bind(this, &MobileNickNamePopup::handleClose)), {230, -190});
    center();

    const Ref<EditableTextField> field =
        EditableTextField::over(*this, "dog_name", {-140, -64, 280, 48}, bind(G::player, &Player::changePlayerNick));
    field->setMaxChars(longestNick);
    field->setText(nickName.empty() ? " " : nickName);
    listeners.own(field);
}

}  // namespace fern
