#include "shop/bank/ShopPremiumSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/OrboDeals.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

ShopPremiumSlot::ShopPremiumSlot(const Value& row, Callback<> deniedCallback)
    : shopData_(row), resourceData_(G::cnt->getData(Tables::RESOURCES_MULTI, row["id"])),
      deniedCallback_(std::move(deniedCallback)),
      packet_(G::pcktUtil->getPacket(resourceData_["id"].text(), resourceData_["cost"].text())) {
    containerId = row["id"].toText();
    packet_->chargeStat = "buy_" + resourceData_["resource_id"].toText();

    addImage("premium_button_back");
    addButton("buy_premium", "premium_button", {56, 0}, {}, bind(this, &ShopPremiumSlot::buy),
              {.isDoubleGraphicStyle = true});
    addForeignText("hud_menu", {9, -18, 95, 31}, packet_->getPriceLabel(),
                   {.vAlign = IText::MIDDLE, .multiline = false});
    addImage("cirlce_for_icon", {-118, 0});
    add(GUIAssets::getImage(resourceData_["img"].text()), {-118, 0, 0.4});
    update();

    G::offersMgr->offerAdded.add(bind(this, &ShopPremiumSlot::update));
    G::offersMgr->offerFinished.add(bind(this, &ShopPremiumSlot::update));
}

ShopPremiumSlot::~ShopPremiumSlot() = default;

void ShopPremiumSlot::dispose() {
    G::offersMgr->offerAdded.remove(bind(this, &ShopPremiumSlot::update));
    G::offersMgr->offerFinished.remove(bind(this, &ShopPremiumSlot::update));
    packet_->destroy();
    GUIContainer::dispose();
}

// --- Offers

void ShopPremiumSlot::update() {
    specialOffer_ = G::offersMgr->getPackageMultiplicationOffer(containerId);
    chestOffer_ = G::offersMgr->getChestOffer();
    const Ref<GUIContainer> face = addGroup();
    addAmounts(*face);
    addPromotionStar(*face);
    disposeChild(std::exchange(offerFace_, face));
}

void ShopPremiumSlot::addAmounts(GUIContainer& face) const {
    const auto addAmount = [&](int amount, int top) {
        return face.addText("floating_text", {-88, top, 80, 28}, "+" + std::to_string(amount),
                            {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE, .multiline = false});
    };
    const int plain = resourceData_["amount"].toInt();
    const double value = specialOffer_->getValue();
    addAmount(CostUtil::roundUp(plain * value), value == 1 ? -15 : -2);
    if (value != 1) addAmount(plain, -28)->strikeThrough();
}

void ShopPremiumSlot::addPromotionStar(GUIContainer& face) {
    const bool hasBonus = specialOffer_->getValue() != 1;
    const Value chest =
        chestOffer_->getData().isObject() ? OrboDeals::getChestDeal(shopData_["tier"].toInt()) : Value();
    if (!hasBonus && chest.isNothing()) return;

    const Ref<GUIContainer> star = face.addGroup({140, 0, 0.56});
    const int apart = hasBonus && chest.isObject() ? 21 : 0;
    star->addImage("promotion_star_ipad")->setMouseEnabled(false);
    if (hasBonus)
        star->addText("discount_2", {-47, -23 - apart, 94, 46}, specialOffer_->getPromotionText(),
                      {.vAlign = IText::MIDDLE});
    if (chest.isNothing()) return;

    star->addText("discount_2", {-42, apart - 23, 40, 46}, "+", {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    const auto picture = star->add(GUIAssets::getImage(chest["quality"].toText() + "_chest"), {10, apart, 0.5});
    picture->containerId = "chest";
    picture->extendHitmask(40);
    picture->addListener("touchTap", bind(this, &ShopPremiumSlot::chestTapped, chest["quality"]));
}

void ShopPremiumSlot::chestTapped(const Value& quality) {
    G::popwMgr->addPopupOnTop(PopupEnum::CHEST_OFFER_POPUP, {quality, true});
}

// --- Buying

void ShopPremiumSlot::buy() {
    packet_->buy(bind(this, &ShopPremiumSlot::didBuyPremiumResource), true, deniedCallback_);
}

void ShopPremiumSlot::didBuyPremiumResource() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    if (!packet_->isIAP()) G::offersMgr->packBought(containerId);
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
