#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"
#include "shop/MobileShopPopup.h"

namespace fern::sandbox {

namespace {

// As a quest's button does, without swiping there.
void showCard(Playground& playground, const std::string& id) {
    const auto shelf = MobileShopPopup::locate({}, id);
    if (shelf.tab.empty()) throw Error("The shop does not sell \"" + id + "\".");
    if (!G::popwMgr->switchShopTab(shelf.tab, id))
        G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"script", shelf.tab, shelf.position});
    const auto stands = [] {
        const auto shop = refCast<MobileShopPopup>(G::popwMgr->currentPopup());
        return shop && shop->animationCompleted && !shop->isRemoved();
    };
    if (!playground.playUntil(stands, 3)) throw Error("The shop does not open.");
    playground.play(0.2);
}

void shop(Playground& playground, Line& line) { showCard(playground, line.takeWord("a product")); }

}  // namespace

extern const Words shopWords = {.lines = {{"shop", shop}}};

}  // namespace fern::sandbox
