/*
 * Chooses and builds the one control that a card or tooltip offers: a button that buys off the
 * lock, a tick for a reached limit, or the buy button. setLocked decides and may be called again,
 * as it clears what stood there before. addControl makes the button and ties updatePrice to the
 * packet's offer signal, so the label and the star follow a changed offer. unlockPacket_ tells
 * updatePrice which price to write, so it has to be set before the button is made.
 */
#include "shop/BuyArea.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/GUIUnicodeButton.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "media/FontAtlasManager.h"
#include "publisher/offers/SpecialOffer.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int unlockText = 158;

}  // namespace

BuyArea::BuyArea(Terms terms, bool isLocked) : terms_(std::move(terms)) { setLocked(isLocked); }

BuyArea::~BuyArea() = default;

Ref<Packet> BuyArea::findUnlockPacket(std::string_view productId) {
    const Value lock = G::unlockMgr->getVisibleLockForId(productId);
    if (lock["packet"].isMissing()) return nullptr;
    return G::pcktUtil->getPacket(lock["id"].toText(), lock["packet"].toText());
}

void BuyArea::setLocked(bool isLocked) {
    removeAllChildren(true);
    isLocked_ = isLocked;
    button_ = nullptr;
    discountStar_ = nullptr;
    unlockPacket_ = isLocked ? findUnlockPacket(terms_.productId) : nullptr;
    const bool isForHome = terms_.isPlaced && G::visitMgr->isAway();  // where nobody counts what stands there

    // A lock that is for sale comes first, even when the limit is reached. On a visit, a reached
    // limit of a placed thing gives no tick but the buy button, disabled.
    if (unlockPacket_) {
        addControl("lock", "button_gold_ipad", *unlockPacket_, terms_.unlock);
    } else if (terms_.limitReached && !isLocked && !isForHome) {
        addStretched(*this, "inset_green", {-terms_.width / 2, -33, terms_.width, 66});
        addImage("thick_green_ipad");
    } else {
        const bool costsRunes = terms_.price->getPriceInCurrency("premium") > 0;
        addControl("buy", costsRunes ? "button_gold_ipad" : "button_mobile_green_ipad", *terms_.price, terms_.buy);
        if (isLocked || isForHome) button_->disable();
    }
}

void BuyArea::addControl(std::string_view name, std::string_view style, Packet& packet, const Callback<>& action) {
    // The price of an in-app purchase can hold a character that the font atlas lacks, such as a
    // currency sign; then the other button class has to show it.
    if (packet.isIAP() && G::fontAtlasMgr->containsUnsupportedCharacter(packet.getPriceLabel()))
        button_ = make<GUIUnicodeButton>(name, style, "", action);
    else
        button_ = make<GUIButton>(name, style, "", action);
    add(button_, {0, 0, terms_.width / 310, 0.82});
    packet.offerUpdated.add(bind(this, &BuyArea::updatePrice));
    updatePrice();
}

void BuyArea::updatePrice() {
    // The signal can fire when the tick has taken the button's place, or after disposal.
    if (!button_ || isDisposed()) return;
    if (unlockPacket_) return button_->setText(G::cnt->getLockit(unlockText) + unlockPacket_->getPriceLabel());

    button_->setText(terms_.price->getPriceLabel() + terms_.priceSuffix);
    // The old star goes first, or stars would pile up with repeated updates.
    disposeChild(discountStar_);
    if (!isLocked_) discountStar_ = addDiscountStar(*this, *terms_.price, terms_.starPlace);
}

Ref<GUIContainer> BuyArea::addDiscountStar(GUIContainer& parent, const Packet& price, Point place) {
    const Ref<SpecialOffer> offer = price.specialOffer;
    // A value of 1 leaves the price as it is, so there is nothing to promote.
    if (offer->getValue() == 1) return nullptr;
    return addPromotionStar(parent, {place.x, place.y, 0.6}, offer->getPromotionText());
}

bool BuyArea::hasButtonAt(double stageX, double stageY) const {
    return button_ && button_->enabled() && button_->node->getHitNode(stageX, stageY);
}

}  // namespace fern
