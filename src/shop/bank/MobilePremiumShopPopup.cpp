/*
 * Builds the bank window from three columns of packs and a band above them. The columns and their
 * rows are made once, in the constructor; `update` then rebuilds the band and moves the columns to
 * fit, at first directly and later whenever unlocks, paid products or offers change. Purchases
 * from the band go through `packet_`, which `makeBand` sets. Denied purchases from the band and
 * the columns gather in `deniedPurchases_`, which the closing event reports.
 */
#include "shop/bank/MobilePremiumShopPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/OrboIntegration.h"
#include "publisher/store/IInAppPurchase.h"
#include "shop/bank/CouponRibbon.h"
#include "shop/bank/FirstBuyBand.h"
#include "shop/bank/ResourceContainer.h"

namespace fern {

namespace {

constexpr int heartsText = 4325;
constexpr int goldText = 4309;
constexpr int runesText = 4201;

// `resource` does three jobs: it selects the rows of the column, names a denied purchase and is
// the key in the closing event. The order here is the order on screen, from left to right.
constexpr struct {
    const char *resource, *picture, *card;
    int text;
} columns[] = {
    {"heart", "premium_heart", "card_rose", heartsText},
    {"gold", "premium_gold", "card_gold", goldText},
    {"premium", "premium_runes", "card_lilac", runesText},
};
constexpr double gap = 15;

constexpr double bandMiddle = -284;
constexpr double roomForClosing = 76;

// Where the columns begin: higher when there is no band.
constexpr double highTop = -220, topBelowBand = -150;

// Collects the visible packs of one resource. The shop row does not name the resource itself, so
// it is looked up by id in the table of packs.
std::vector<Value> getSpecificType(std::string_view resource) {
    const Value table = G::cnt->getTable(Tables::IAP_SHOP);
    std::vector<Value> rows;
    for (const Value& row : table.items())
        if (row["type"] == Tables::RESOURCES_MULTI && row["shop_type"] == "package_shop" &&
            G::cnt->getData(Tables::RESOURCES_MULTI, row["id"])["resource_id"] == resource &&
            G::iapMgr->isIAPVisible(row["id"].text()))
            rows.push_back(row);
    // A stable sort, so rows with the same `shop_position` stay in table order.
    std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["shop_position"].toReal(); });
    return rows;
}

}  // namespace

Ref<MobilePopupWindow> MobilePremiumShopPopup::create(const Value&) { return make<MobilePremiumShopPopup>(); }

MobilePremiumShopPopup::MobilePremiumShopPopup() {
    keepCentered();
    addBackdrop(*this);
    addColumns();
    addCloseButton(*this);
    // Needs the columns, since it sets their tops; until then they have no vertical layout.
    update();

    listeners.on(G::unlockMgr->unlocksChanged, bind(this, &MobilePremiumShopPopup::update));
    listeners.on(G::iapMgr->paidProductsChanged, bind(this, &MobilePremiumShopPopup::update));
    listeners.on(G::offersMgr->changed, bind(this, &MobilePremiumShopPopup::update));
    G::orboIntegration->report("ce_bank_window_opened");
}

MobilePremiumShopPopup::~MobilePremiumShopPopup() = default;

void MobilePremiumShopPopup::addColumns() {
    const Rectangle page = getPage(*this);
    // Three columns share the page with two gaps between them: a page of 930 gives (930 - 30) / 3
    // = 300 each, with their middles 315 apart.
    const double width = (page.width - 2 * gap) / 3;
    double x = page.x + width / 2;
    for (const auto& column : columns) {
        const ResourceContainer::Look look{column.picture, column.card, column.text, width};
        const Callback<> denied = bind(this, &MobilePremiumShopPopup::purchaseDenied, std::string(column.resource));
        resourcesContainers_.push_back(
            add(make<ResourceContainer>(look, getSpecificType(column.resource), denied), {x, 0}));
        x += width + gap;
    }
}

// --- The band

void MobilePremiumShopPopup::update() {
    // Cleared first, so that a band without a first buy leaves no packet behind; `makeBand` sets
    // it again if the offer still stands.
    packet_ = nullptr;
    const Ref<GUIContainer> band = makeBand();
    // The band is 76 narrower than the page and moves left by half of that, 38. On a centred page
    // this keeps its left edge in place and leaves all 76 free on the right for the close button.
    if (band) add(band, {-roomForClosing / 2, bandMiddle});
    disposeChild(std::exchange(specialOfferSlot_, band));
    for (const auto& column : resourcesContainers_) column->setTop(band ? topBelowBand : highTop);
}

bool MobilePremiumShopPopup::isFirstBuyOffered() {
    return !G::unlockMgr->checkIfFullyLocked(FIRST_BUY_ID) && !G::iapMgr->isPaid(FIRST_BUY_ID) &&
           G::playerState["preciousness_level"].toInt64() == 0;
}

Ref<GUIContainer> MobilePremiumShopPopup::makeBand() {
    const double width = getPage(*this).width - roomForClosing;
    if (isFirstBuyOffered()) {
        packet_ = G::pcktUtil->getPacket(FIRST_BUY_ID, FIRST_BUY_ID);
        return make<FirstBuyBand>(width, packet_->getPriceLabel(),
                                  bind(this, &MobilePremiumShopPopup::buySpecialOffer));
    }
    const auto coupons = G::offersMgr->getAllActiveOffersFromCategory(COUPON);
    // Only the first active coupon is considered, and a value of 1 counts as no coupon. Null means
    // no band, and the columns then start 70 higher.
    if (coupons.empty() || coupons.front()->getValue() == 1) return nullptr;
    return make<CouponRibbon>(width, coupons.front());
}

void MobilePremiumShopPopup::buySpecialOffer() {
    const Ref<Packet> packet = packet_;  // the charge may rebuild the band
    packet->chargeStat = "buy_first_buy";
    packet->buy(bind(this, &MobilePremiumShopPopup::purchaseCompleted), true,
                bind(this, &MobilePremiumShopPopup::firstBuyDenied));
}

// The band is renewed before the window goes, because the window stays open if another popup has
// come to lie on top of it by now.
void MobilePremiumShopPopup::purchaseCompleted() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    update();
    if (G::popwMgr->currentPopup() == this) G::popwMgr->removeCurrentPopup();
}

// --- Closing

void MobilePremiumShopPopup::handleClose() {
    // While another popup is the current one, a request to close the bank is ignored.
    if (G::popwMgr->currentPopup() == this) MobilePopupWindow::handleClose();
}

// Reports refusals, not successes. After a denied gold pack, `purchaseAttempted` and `gold` are
// true and the other two false; a denied first buy sets `purchaseAttempted` alone, as it belongs
// to no column.
Ref<PopupClosedEvent> MobilePremiumShopPopup::getClosedEvent() const {
    Value data{{"purchaseAttempted", !deniedPurchases_.empty()}};
    for (const auto& column : columns) data.set(column.resource, deniedPurchases_.contains(column.resource));
    return make<PopupClosedEvent>(windowTypeName, data);
}

}  // namespace fern
