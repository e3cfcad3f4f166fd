/*
 * Sells an offer's bundle on its own page. The packet is found by the offer's id; its price label
 * is the button's caption, which is renewed when the packet reports a change. A press starts the
 * purchase, and its completion marks the offer as used and closes the window it was bought in.
 */
#include "shop/offers/PurchaseOfferContainer.h"

#include <algorithm>

#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

PurchaseOfferContainer::PurchaseOfferContainer(const Ref<SpecialOffer>& offer, int addedTime)
    : BaseSpecialOfferContainer(offer, addedTime), packet_(G::pcktUtil->getPacket(offer->getId(), offer->getId())) {
    packet_->offerUpdated.add(bind(this, &PurchaseOfferContainer::showBtnText));
}

PurchaseOfferContainer::~PurchaseOfferContainer() = default;

void PurchaseOfferContainer::setupOfferImg() {
    constexpr double room = 872, gap = 14, widest = 420;
    // At least 1, so that a row without targets does not divide by zero.
    const double count = double(std::max<std::size_t>(row_["targets"].size(), 1));
    // Two targets would get 429 each and are held to 420; three get about 281. The first centre
    // then lies half a row to the left, at -217 for two.
    const double width = std::min((room - gap * (count - 1)) / count, widest);
    const RewardLook look{.size = 150, .amountStyle = "ink_large", .amountPrefix = "x", .helpButton = true};
    double x = -(width + gap) * (count - 1) / 2;
    for (const Value& target : row_["targets"].items()) {
        addStretched(*this, "card_violet", {x - width / 2, -172, width, 332});
        addStretched(*this, "inset_violet", {x - width / 2 + 14, -158, width - 28, 304});
        add(make<RewardPicture>(Value{{"type", target[0]}, {"amount", target[1]}}, look), {x, -10});
        x += width + gap;
    }
}

std::string PurchaseOfferContainer::getBtnText() const { return packet_->getPriceLabel(); }

void PurchaseOfferContainer::buttonPressed() {
    // Noted before the purchase starts, because purchaseCompleted() needs to know which window to
    // close.
    boughtIn_ = AskingWindow::present();
    packet_->chargeStat = "buy_" + getId();
    packet_->buy(bind(this, &PurchaseOfferContainer::purchaseCompleted));
}

void PurchaseOfferContainer::purchaseCompleted() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    specialOffer_->offerUsed();
    boughtIn_.close();
}

}  // namespace fern
