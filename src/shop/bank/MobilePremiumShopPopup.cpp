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

constexpr int columnPitch = 326;
constexpr struct {
    const char *resource, *picture;
    int text, x;
} columns[] = {
    {"heart", "premium_heart", heartsText, -columnPitch},
    {"gold", "premium_gold", goldText, 0},
    {"premium", "premium_runes", runesText, columnPitch},
};

constexpr ResourceContainer::Places widePlaces{-114, -24, 66, 156, 246, 336};
constexpr ResourceContainer::Places placesBelowBand{-30, 44, 118, 194, 268, 342};

std::vector<Value> getSpecificType(std::string_view resource) {
    const Value table = G::cnt->getTable(Tables::IAP_SHOP);
    std::vector<Value> rows;
    for (const Value& row : table.items())
        if (row["type"] == Tables::RESOURCES_MULTI && row["shop_type"] == "package_shop" &&
            G::cnt->getData(Tables::RESOURCES_MULTI, row["id"])["resource_id"] == resource &&
            G::iapMgr->isIAPVisible(row["id"].text()))
            rows.push_back(row);
    std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["shop_position"].toReal(); });
    return rows;
}

}  // namespace

Ref<MobilePopupWindow> MobilePremiumShopPopup::create(const Value&) { return make<MobilePremiumShopPopup>(); }

MobilePremiumShopPopup::MobilePremiumShopPopup() {
    center();
    addBackground();
    for (const auto& column : columns) {
        const Callback<> denied = bind(this, &MobilePremiumShopPopup::purchaseDenied, std::string(column.resource));
        resourcesContainers_.push_back(
            add(make<ResourceContainer>(column.picture, column.text, getSpecificType(column.resource), denied),
                {column.x, 0}));
    }
    setOffset(0, -8);
    addCloseButton(*this, "mobile_brown");
    update();

    listeners.on(G::unlockMgr->unlocksChanged, bind(this, &MobilePremiumShopPopup::update));
    listeners.on(G::iapMgr->paidProductsChanged, bind(this, &MobilePremiumShopPopup::update));
    listeners.on(G::offersMgr->offerAdded, bind(this, &MobilePremiumShopPopup::update));
    listeners.on(G::offersMgr->offerFinished, bind(this, [this] {
                     if (specialOfferSlot_ && !packet_) update();
                 }));
    G::orboIntegration->report("ce_bank_window_opened");
}

MobilePremiumShopPopup::~MobilePremiumShopPopup() = default;

void MobilePremiumShopPopup::addBackground() {
    addBackdrop(*this, {.picture = "premiumshop_bg_ipad"});
    for (const int side : {-1, 1}) {
        addImage("vertical_wood", {side * 506, 40, double(-side), 1});
        addImage("vertical_divider", {side * columnPitch / 2, 40});
    }
}

// --- The band

// A packet is only let go of: the store may still owe it an answer.
void MobilePremiumShopPopup::update() {
    packet_ = nullptr;
    const Ref<GUIContainer> band = makeBand();
    if (band) add(band, {0, -124});
    disposeChild(std::exchange(specialOfferSlot_, band));
    for (const auto& column : resourcesContainers_) column->setSlotsPositions(band ? placesBelowBand : widePlaces);
}

bool MobilePremiumShopPopup::isFirstBuyOffered() {
    return !G::unlockMgr->checkIfFullyLocked(FIRST_BUY_ID) && !G::iapMgr->isPaid(FIRST_BUY_ID) &&
           G::playerState["preciousness_level"].toInt64() == 0;
}

Ref<GUIContainer> MobilePremiumShopPopup::makeBand() {
    if (isFirstBuyOffered()) {
        packet_ = G::pcktUtil->getPacket(FIRST_BUY_ID, FIRST_BUY_ID);
        return make<FirstBuyBand>(packet_->getPriceLabel(), bind(this, &MobilePremiumShopPopup::buySpecialOffer));
    }
    const auto coupons = G::offersMgr->getAllActiveOffersFromCategory(COUPON);
    if (coupons.empty() || coupons.front()->getValue() == 1) return nullptr;
    return make<CouponRibbon>(coupons.front());
}

void MobilePremiumShopPopup::buySpecialOffer() {
    const Ref<Packet> packet = packet_;  // the charge may rebuild the band
    packet->chargeStat = "buy_first_buy";
    packet->buy(bind(this, &MobilePremiumShopPopup::purchaseCompleted), true,
                bind(this, &MobilePremiumShopPopup::firstBuyDenied));
}

void MobilePremiumShopPopup::purchaseCompleted() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    update();
    if (G::popwMgr->currentPopup() == this) G::popwMgr->removeCurrentPopup();
}

// --- Closing

void MobilePremiumShopPopup::handleClose() {
    if (G::popwMgr->currentPopup() == this) MobilePopupWindow::handleClose();
}

Ref<PopupClosedEvent> MobilePremiumShopPopup::getClosedEvent() const {
    Value data{{"purchaseAttempted", !deniedPurchases_.empty()}};
    for (const auto& column : columns) data.set(column.resource, deniedPurchases_.contains(column.resource));
    return make<PopupClosedEvent>(windowTypeName, data);
}

}  // namespace fern
