/*
 * Sells packs of resources and of energy: the product table comes from the shop row, the base
 * class builds the face, and the largest pack bounces on it. buy() opens a waiting window and
 * starts the payment; completeTransaction() uses up the offer, reports the purchase and closes
 * that window. A changed offer rewrites the texts of a card that is showing.
 */
#include "shop/cards/MobileResourceShopSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/EnergyUtil.h"
#include "economy/packets/Packet.h"
#include "gui/widgets/GUIImage.h"
#include "platform/run/Tween.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/store/IInAppPurchase.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/requirements/QuestRequirementType.h"
#include "shop/MobileShopPopup.h"

namespace fern {

namespace {

using platform::Ease;
using platform::Tween;

// A free function, as its result goes to the base constructor before the members exist. Resource
// shop rows come first; an id without one there is looked up in the special shop.
std::string tableOf(std::string_view id) {
    const Value row = MobileShopPopup::getShopRow(Tables::RESOURCE_SHOP, id);
    return (row.isObject() ? row : G::cnt->getData(Tables::SPECIAL_SHOP, id))["table"].toText();
}

}  // namespace

MobileResourceShopSlot::MobileResourceShopSlot(std::string_view id) : MobileShopSlot(id, tableOf(id), "resources/") {}

MobileResourceShopSlot::~MobileResourceShopSlot() = default;

bool MobileResourceShopSlot::isEnergy() const { return productTable_ == Tables::ENERGY; }

bool MobileResourceShopSlot::limitCheck() const {
    return isEnergy() ? EnergyUtil::isSpecialPackageActive(containerId) : MobileShopSlot::limitCheck();
}

// --- The face

void MobileResourceShopSlot::setupGraphics() {
    MobileShopSlot::setupGraphics();
    packet_->offerUpdated.add(bind(this, &MobileResourceShopSlot::updateTexts));
}

void MobileResourceShopSlot::updateTexts() {
    // The packet outlives hide(), so an offer can change while there are no texts to replace.
    if (textsContainer_) setupTexts();
}

void MobileResourceShopSlot::hide() {
    // The timeline moves img_, which the base hide() lets go of, so it is stopped first.
    if (const auto running = std::exchange(timeline_, nullptr)) running->kill();
    MobileShopSlot::hide();
}

void MobileResourceShopSlot::setupStars() {
    if (!isLargestPack()) return;
    MobileShopSlot::setupStars();
    bounce();
}

// Only a strictly larger amount beats a pack, so equal largest packs all bounce. Energy packs
// compare with their whole table, others with packs of their own resource.
bool MobileResourceShopSlot::isLargestPack() const {
    const Value packs = G::cnt->getTable(productTable_);
    return std::ranges::none_of(packs.items(), [&](const Value& pack) {
        return (isEnergy() || pack["resource_id"] == productData_["resource_id"]) &&
               pack["amount"].toReal() > productData_["amount"].toReal();
    });
}

// It crouches, jumps, lands and wobbles.
void MobileResourceShopSlot::bounce() {
    constexpr double halfPicture = 60;
    const double rest = img_->y(), size = img_->scaleX(), crouch = layout().picture.height / 4;
    // With a picture 208 high at scale 1.5, resting 124 below the frame's top, the jump is 124 -
    // 90 = 34, within the crouch of 52.
    const double jump = std::clamp(rest - halfPicture * size - layout().frame.y, 0.0, crouch);  // never into the name
    const auto pose = [&](double y, double across, double down) {
        return Tween::Targets{{"y", rest + y}, {"scaleX", size * across}, {"scaleY", size * down}};
    };
    timeline_ = platform::Timeline::create({.repeats = -1});
    timeline_->insert(Tween::to(img_, 0.5, pose(crouch, 1.2, 0.5), {.ease = Ease::linear}), 1.0);
    timeline_->insert(Tween::to(img_, 0.2, pose(-jump, 1, 1), {.ease = Ease::linear}), 1.5);
    // Scale is left out here, since the wobble changes it from 1.9 on while the fall still runs
    // until 2.2.
    timeline_->insert(Tween::to(img_, 0.5, {{"y", rest}}, {.ease = Ease::bounceOut}), 1.7);
    timeline_->insert(Tween::to(img_, 0.1, {{"scaleX", size * 1.08}, {"scaleY", size * 0.92}}), 1.9);
    timeline_->insert(Tween::to(img_, 0.1, pose(0, 1, 1)), 2.0);
}

// --- Buying

void MobileResourceShopSlot::buy() {
    if (!packet_) return;
    packet_->orboChargeStat = "spent_buy_packs";
    boughtIn_ = AskingWindow::present();
    buyPacket();
}

// What the store sells has used its offers when the receipt left.
void MobileResourceShopSlot::completeTransaction() {
    if (!G::iapMgr->isIAPProduct(containerId)) G::offersMgr->getPackageMultiplicationOffer(containerId)->offerUsed();
    if (isEnergy()) G::energyUtil->packBought(containerId);
    boughtIn_.close();
    G::questReqDispatcher->update(QuestRequirementType::BUY_PACKAGE, containerId);
}

}  // namespace fern
