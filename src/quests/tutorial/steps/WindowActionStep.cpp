/*
 * Takes the current window, or looks in each frame until there is one, then finds the element in
 * it and points to it. The window takes no input while holdsWindow_ is set, until onBlendUpdated
 * releases it.
 */
#include "quests/tutorial/steps/WindowActionStep.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileUIScale.h"
#include "platform/base/Utf.h"
#include "shop/MobileShopPopup.h"
#include "shop/tabs/MobileShopTab.h"

namespace fern {

namespace {
constexpr int afterAllOthers = -1000;
}

void WindowActionStep::onStart() {
    G::enterFrame.add(bind(this, &WindowActionStep::takeWindow));
    takeWindow();
}

void WindowActionStep::takeWindow() {
    const Ref<MobilePopupWindow> window = G::popwMgr->currentPopup();
    if (!window || window->isRemoved()) return;
    G::enterFrame.remove(bind(this, &WindowActionStep::takeWindow));
    window_ = window;
    element_ = bringUpElement();
    window->removed.addOnce(bind(this, &WindowActionStep::onCompleted), afterAllOthers);
    // Without the element there is no arrow or spotlight, and the step just waits for the window's
    // removal.
    if (!element_) return;

    holdsWindow_ = showsBlendAtOnce();
    if (holdsWindow_) window->setMouseEnabled(false);
    arrange(*element_, *window);
    showArrows({element_->node}, G::uiScale->popupsScale);
    if (refCast<MobileShopTab>(element_)) element_->addListener("touchTap", bind(this, &WindowActionStep::onCompleted));
}

Ref<GUIContainer> WindowActionStep::bringUpElement() const {
    std::vector<std::string> address = split(getSpecific()[0].toText(), "@");
    // Ensures a second part: "slot7" gives that id and an empty tab, which leaves the shop's tab
    // as it is.
    address.resize(2);
    const std::string &id = address[0], &tab = address[1];
    if (const auto shop = refCast<MobileShopPopup>(window_)) {
        if (!tab.empty()) G::popwMgr->switchShopTab(tab);
        shop->moveToSlot(id);
    }
    return findElement(id, *window_);
}

// Bounds are those of the last frame, so the window has to have stood for one.
std::optional<Rectangle> WindowActionStep::getBlendRect() {
    // The order matters: hasStood_ is set only once the animation has completed, so the first call
    // after that still gives nothing.
    if (!element_ || !window_->animationCompleted || !std::exchange(hasStood_, true)) return std::nullopt;
    return boundsOf(*element_);
}

bool WindowActionStep::isMisclick(Point place) { return !element_ || !element_->node->getHitNode(place.x, place.y); }

void WindowActionStep::onBlendUpdated() {
    // The exchange lets the window be released once only, and a removed one stays disabled.
    if (std::exchange(holdsWindow_, false)) window_->setMouseEnabled(!window_->isRemoved());
}

}  // namespace fern
