/*
 * Puts a text over the clip of the shop button and opens the shop popup on a tap. The text is not
 * part of the clip, so pressing and releasing scale it with tweens of their own beside the clip's
 * animation.
 */
#include "hud/buttons/MobileShopButton.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "platform/run/Tween.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {
constexpr int shopText = 331;
}

MobileShopButton::MobileShopButton()
    : MobileHudAnimatedButton("shop", "fx_hud_button_shop", 1, {0, 12}), labelHolder_(addGroup({0, 5})),
      label_(labelHolder_->addText("hud_menu_2", {-80, -19, 161, 38}, {}, {.vAlign = IText::MIDDLE})) {
    updateText();
    // The text is looked up again each time this signal fires.
    G::mapBuilder->villageInited.add(bind(this, &MobileShopButton::updateText));
    tapped.add(unowned([] { G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {Value("bottom_panel")}); }));
}

MobileShopButton::~MobileShopButton() = default;

void MobileShopButton::updateText() { label_->setText(toUpper(G::cnt->getLockit(shopText))); }

void MobileShopButton::buttonDown() {
    // The label reaches from -80 to 81 across and from -19 to 19 down around the origin of its
    // holder, so scaling the holder shrinks it towards its middle.
    platform::Tween::to(labelHolder_, 0.3, {{"scale", 0.8}});
    MobileHudAnimatedButton::buttonDown();
}

void MobileShopButton::deactivateAnimation() {
    platform::Tween::to(labelHolder_, 0.2, {{"scale", 1}});
    MobileHudAnimatedButton::deactivateAnimation();
}

}  // namespace fern
