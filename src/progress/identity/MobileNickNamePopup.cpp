/*
 * Builds the window for the player's name, with an editable field laid over a card. The field
 * hands its text to Player::changePlayerNick by itself, so the OK button and the corner button
 * both do no more than close the window.
 */
#include "progress/identity/MobileNickNamePopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {
constexpr int titleText = 4645;
constexpr int questionText = 7200;
constexpr int okText = 159;

constexpr int longestNick = 12;
}  // namespace

Ref<MobilePopupWindow> MobileNickNamePopup::create(const Value& arguments) {
    return make<MobileNickNamePopup>(arguments[0].toText());
}

MobileNickNamePopup::MobileNickNamePopup(std::string_view nickName) : MobilePopupWindow({.fullscreen = false}) {
    addImage("grass_ground_ipad", {0, 200, 3.5, 2});
    addImage("name_stone", {0, 20, 1.18, 1});
    // Mirrors the pair by sign: side -1 puts the gardener at x -372 with x scale 0.95, and side 1
    // puts the knight at 372 with -0.95.
    for (const int side : {-1, 1}) {
        addImage("grass_shadow_ipad", {372 * side, 224, 0.8});
        addImage(side < 0 ? "gardener" : "knight", {372 * side, 198, -0.95 * side, 0.95});
    }
    addImage("window_title_ipad", {0, -184, 1.28, 1.36});
    addText("viniette", {-204, -204, 408, 42}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    add(make<GUIXButton>("mobile", bind(this, &MobileNickNamePopup::handleClose)), {298, -184});
    addText("sign_large", {-230, -126, 460, 44}, G::cnt->getLockit(questionText), {.vAlign = IText::MIDDLE});
    addStretched(*this, "card", {-190, -70, 380, 92});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-120, 54, 240, 78}), G::cnt->getLockit(okText),
              bind(this, &MobileNickNamePopup::handleClose));
    center();

    const Ref<EditableTextField> field =
        EditableTextField::over(*this, "heading", {-160, -48, 320, 50}, bind(G::player, &Player::changePlayerNick));
    field->setMaxChars(longestNick);
    // An empty name goes in as a single space, so the field is not given an empty text.
    field->setText(nickName.empty() ? " " : nickName);
    listeners.own(field);
}

}  // namespace fern
