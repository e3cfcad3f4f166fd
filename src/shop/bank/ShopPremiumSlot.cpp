/*
 * Draws a pack's card and sells the pack. The frame, picture and buy button are made once; price,
 * amounts, bonus tag and chest go into a separate face, which `update` builds anew each time the
 * packet reports a changed offer. `update` first refreshes `specialOffer_` and `chest_`, because
 * the methods that fill the face read them. A purchase runs from `buy` through the packet to
 * `didBuyPremiumResource`, or to the callback of the owner when it is denied.
 */
#include "shop/bank/ShopPremiumSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/OrboDeals.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

namespace {

constexpr double slotHeight = 70;
constexpr double buttonWidth = 98, buttonHeight = 58;
constexpr int pictureSize = 56;
constexpr double longestAmount = 88;

}  // namespace

// `packet_` is made from `resourceData_`, so that member must stay declared before it: members are
// initialised in the order of the class, not of this list.
ShopPremiumSlot::ShopPremiumSlot(const Value& row, double width, Callback<> deniedCallback)
    : right_(width / 2), shopData_(row), resourceData_(G::cnt->getData(Tables::RESOURCES_MULTI, row["id"])),
      deniedCallback_(std::move(deniedCallback)),
      packet_(G::pcktUtil->getPacket(resourceData_["id"].text(), resourceData_["cost"].text())) {
    containerId = row["id"].toText();
    packet_->chargeStat = "buy_" + resourceData_["resource_id"].toText();

    const double button = right_ - 7 - buttonWidth / 2;
    addStretched(*this, "card", {-right_, -slotHeight / 2, width, slotHeight});
    add(GUIAssets::getImage(resourceData_["img"].text()), {9 + pictureSize / 2 - right_, 0, pictureSize / 146.0});
    addButton("buy_premium", "premium_button", {button, 0}, {}, bind(this, &ShopPremiumSlot::buy),
              {.isDoubleGraphicStyle = true});
    update();
    packet_->offerUpdated.add(bind(this, &ShopPremiumSlot::update));
}

ShopPremiumSlot::~ShopPremiumSlot() = default;

// --- Offers

void ShopPremiumSlot::update() {
    // The packet's signal may still arrive after the card is disposed, and nothing must be added
    // to it then.
    if (isDisposed()) return;
    specialOffer_ = G::offersMgr->getPackageMultiplicationOffer(containerId);
    // Without a running chest offer this is an empty value, which `addAmounts` and `addChest` take
    // as no chest.
    chest_ = G::offersMgr->getChestOffer()->getData().isObject() ? OrboDeals::getChestDeal(shopData_["tier"].toInt())
                                                                 : Value();
    const Ref<GUIContainer> face = addGroup();
    face->addForeignText("premium_button", {right_ - 2 - buttonWidth, -buttonHeight / 2 + 8, buttonWidth - 10, 36},
                         packet_->getPriceLabel(), {.vAlign = IText::MIDDLE, .multiline = false});
    addAmounts(*face);
    addBonus(*face);
    addChest(*face);
    // The new face is complete before the old one is disposed.
    disposeChild(std::exchange(offerFace_, face));
}

void ShopPremiumSlot::addAmounts(GUIContainer& face) const {
    const double left = pictureSize + 15 - right_, end = right_ - 7 - buttonWidth;
    // The text gets what lies between picture and button, less the chest, but at most 88. On a
    // card 284 wide that space is 108: without a chest the text gets 88, with a chest of 46 it
    // gets 62.
    const double width = std::min(longestAmount, end - left - (chest_.isNothing() ? 0 : chestSize()));
    const auto addAmount = [&](const char* style, std::string_view amount, double top, double boxHeight) {
        return face.addText(style, {left, top, width, boxHeight}, amount,
                            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    };
    const int plain = resourceData_["amount"].toInt();
    const double value = specialOffer_->getValue();
    // With an offer the raised amount moves down to make room for the plain one, struck through
    // above it: 100 at a value of 1.5 shows +150 below +100. At a value of 1 there is a single
    // line in the middle.
    addAmount("ink_small", "+" + std::to_string(CostUtil::roundUp(plain * value)), value == 1 ? -17 : -6, 34);
    if (value != 1) addAmount("time", "+" + std::to_string(plain), -29, 26)->strikeThrough();
}

// It hangs on the picture.
void ShopPremiumSlot::addBonus(GUIContainer& face) const {
    if (specialOffer_->getValue() == 1) return;
    const double x = 9 + pictureSize / 2 - right_;
    face.addImage("sale_tag", {x, 21, 0.95})->setMouseEnabled(false);
    face.addText("sale", {x - 29, 9, 58, 24}, specialOffer_->getPromotionText(),
                 {.vAlign = IText::MIDDLE, .multiline = false});
}

// As large as the longest amount allows.
double ShopPremiumSlot::chestSize() const {
    // What a card has left after picture, button, margins and the longest amount: 320 wide gives
    // 320 - 56 - 98 - 22 - 88 = 56. Narrower cards stop at 46, where the amount gives way instead,
    // and wider ones at 62.
    return std::clamp(2 * right_ - pictureSize - buttonWidth - 22 - longestAmount, 46.0, 62.0);
}

void ShopPremiumSlot::addChest(GUIContainer& face) {
    if (chest_.isNothing()) return;
    const double x = right_ - 7 - buttonWidth - chestSize() / 2, scale = chestSize() / 138;
    face.addImage("promotion_star_ipad", {x, 0, scale})->setMouseEnabled(false);
    // The chest takes the taps itself, while the star behind it has the mouse off.
    const auto picture = face.add(GUIAssets::getImage(chest_["quality"].toText() + "_chest"), {x, 0, 0.6 * scale});
    picture->containerId = "chest";
    picture->extendHitmask(40);
    picture->addListener("touchTap", bind(this, &ShopPremiumSlot::chestTapped, chest_["quality"]));
}

void ShopPremiumSlot::chestTapped(const Value& quality) {
    // The `true` says that the popup lies on top of the bank, so it offers no button leading
    // there.
    G::popwMgr->addPopupOnTop(PopupEnum::CHEST_OFFER_POPUP, {quality, true});
}

// --- Buying

void ShopPremiumSlot::buy() {
    // Remembered before the charge starts, so that success closes the window the purchase began
    // in.
    boughtIn_ = AskingWindow::present();
    packet_->buy(bind(this, &ShopPremiumSlot::didBuyPremiumResource), true, deniedCallback_);
}

void ShopPremiumSlot::didBuyPremiumResource() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    // Just the packs that are not in-app purchases are reported to the offers from here.
    if (!packet_->isIAP()) G::offersMgr->packBought(containerId);
    boughtIn_.close();
}

}  // namespace fern
