#pragma once

#include "shop/offers/BaseSpecialOfferContainer.h"

namespace fern {

class Packet;

// A bundle that is bought right here.
class PurchaseOfferContainer : public BaseSpecialOfferContainer {
public:
    PurchaseOfferContainer(const Ref<SpecialOffer>& offer, int addedTime);
    ~PurchaseOfferContainer() override;

    void dispose() override;

private:
    void setupOfferImg() override;
    bool showPromotionStar() const override { return true; }
    Point getPromotionStarPlace() const override { return {350, 140}; }
    std::string getBtnText() const override;
    void buttonPressed() override;
    void purchaseCompleted();

    const Ref<Packet> packet_;
};

}  // namespace fern
