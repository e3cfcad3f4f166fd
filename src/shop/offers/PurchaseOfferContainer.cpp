#include "shop/offers/PurchaseOfferContainer.h"

#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

PurchaseOfferContainer::PurchaseOfferContainer(const Ref<SpecialOffer>& offer, int addedTime)
    : BaseSpecialOfferContainer(offer, addedTime), packet_(G::pcktUtil->getPacket(offer->getId(), offer->getId())) {}

PurchaseOfferContainer::~PurchaseOfferContainer() = default;

void PurchaseOfferContainer::dispose() {
    packet_->destroy();
    BaseSpecialOfferContainer::dispose();
}

void PurchaseOfferContainer::setupOfferImg() {
    constexpr int pitch = 180;
    const RewardLook look{.amountStyle = "amount_2", .amountPrefix = "x", .helpButton = true};
    int x = -(int(row_["targets"].size()) - 1) * pitch / 2;
    for (const Value& target : row_["targets"].items()) {
        addImage(row_["img"].text(), {x, 0});
        add(make<RewardPicture>(Value{{"type", target[0]}, {"amount", target[1]}}, look), {x, -26});
        x += pitch;
    }
}

std::string PurchaseOfferContainer::getBtnText() const { return packet_->getPriceLabel(); }

void PurchaseOfferContainer::buttonPressed() {
    packet_->chargeStat = "buy_" + getId();
    packet_->buy(bind(this, &PurchaseOfferContainer::purchaseCompleted));
}

void PurchaseOfferContainer::purchaseCompleted() {
    G::sndEffectMgr->playEffect("buy_in_shop");
    specialOffer_->offerUsed();
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
