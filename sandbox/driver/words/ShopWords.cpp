/*
 * Brings up a product's card in the shop and, for "buy", taps the button on it. Both lines go
 * through showCard, which returns only when the shop is the current window and has stopped moving
 * into place, so a tap can follow at once.
 */
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"
#include "shop/MobileShopPopup.h"

namespace fern::sandbox {

namespace {

// As a quest's button does, without swiping there.
void showCard(Playground& playground, const std::string& id) {
    const auto shelf = MobileShopPopup::locate({}, id);
    if (shelf.tab.empty()) throw Error("The shop does not sell \"" + id + "\".");
    // An open shop is only switched to the right tab; when switchShopTab returns false, a new shop
    // window is opened at the product's shelf.
    if (!G::popwMgr->switchShopTab(shelf.tab, id))
        G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"script", shelf.tab, shelf.position});
    const auto stands = [] {
        const auto shop = refCast<MobileShopPopup>(G::popwMgr->currentPopup());
        return shop && !shop->isResting() && !shop->isRemoved();
    };
    if (!playground.playUntil(stands, 3)) throw Error("The shop does not open.");
    playground.play(0.2);
}

void shop(Playground& playground, Line& line) { showCard(playground, line.takeWord("a product")); }

void buy(Playground& playground, Line& line) {
    const std::string id = line.takeWord("a product");
    showCard(playground, id);
    // Places are found by a path, so "buy wheat" looks for "wheat/buy".
    const auto button = findPlace(playground, id + "/buy");
    if (!button) throw Error("The card of \"" + id + "\" has no buy button.");
    playground.tap(*button);
    playground.play(0.5);
}

}  // namespace

extern const Words shopWords = {.lines = {{"shop", shop}, {"buy", buy}}};

}  // namespace fern::sandbox
