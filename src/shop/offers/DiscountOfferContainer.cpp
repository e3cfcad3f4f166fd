/*
 * Turns the first target of an offer into the place where it is sold. A discount opens the shop at
 * one packet or at a whole tab; a larger pack leads to the premium shop if its resource is in the
 * bank, and otherwise to the shelf of the packet that is its cost.
 */
#include "shop/offers/DiscountOfferContainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "publisher/offers/SpecialOffer.h"
#include "shop/MobileShopPopup.h"
#include "shop/OutOfResourceUtil.h"

namespace fern {

namespace {

MobileShopPopup::Shelf shelfOfPacket(const Value& code) {
    // The packet is looked up by its `code` column, not by its id.
    const Value packet = G::cnt->getData(Tables::PURCHASE_PACKETS, code, {}, "code");
    const std::string_view id = packet["item_id"].text();
    return MobileShopPopup::locate(MobileShopPopup::getShopTable(packet["item_table"].text(), id), id);
}

void openShop(const MobileShopPopup::Shelf& shelf) {
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"special_offer", shelf.tab, shelf.position});
}

}  // namespace

void DiscountOfferContainer::buttonPressed() {
    const Value target = row_["targets"][0];
    // A target is a pair: after "id" comes the code of one packet, after anything else the name of
    // a table, which gives a tab and -1 instead of a position.
    if (row_["type"] == SpecialOffer::DISCOUNT)
        return openShop(target[0] == "id"
                            ? shelfOfPacket(target[1])
                            : MobileShopPopup::Shelf{MobileShopPopup::getShopTable(target[1].text()), -1});

    const Value pack = G::cnt->getData(Tables::RESOURCES_MULTI, target[1]);
    if (OutOfResourceUtil::isInBank(pack["resource_id"].text()))
        return G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::PREMIUM_SHOP);
    openShop(shelfOfPacket(pack["cost"]));
}

}  // namespace fern
