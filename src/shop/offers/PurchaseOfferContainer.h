/*
 * Declares the offer page that sells its bundle itself, by overriding the base page's hooks for
 * picture, star, caption and button around one packet.
 */
#pragma once

#include "gui/windows/AskingWindow.h"
#include "shop/offers/BaseSpecialOfferContainer.h"

namespace fern {

class Packet;

// A bundle that is bought right here.
class PurchaseOfferContainer : public BaseSpecialOfferContainer {
public:
    PurchaseOfferContainer(const Ref<SpecialOffer>& offer, int addedTime);
    ~PurchaseOfferContainer() override;

private:
    void setupOfferImg() override;
    // Unlike in the base, a row with `img_text_params` gets the star too.
    bool showPromotionStar() const override { return true; }
    Place getPromotionStarPlace() const override { return {340, -132, 0.9}; }
    std::string getBtnText() const override;
    void buttonPressed() override;
    void purchaseCompleted();

    const Ref<Packet> packet_;
    AskingWindow boughtIn_;
};

}  // namespace fern
