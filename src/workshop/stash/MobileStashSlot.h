#pragma once

#include "shop/cards/MobileShopSlot.h"

namespace fern {

class StashedObject;

// The card of one holding of the stash: how many there are, a button that takes them out, and one that sells them.
// This kind puts copy after copy into the player's hand.
class MobileStashSlot : public MobileShopSlot {
public:
    // The table is that of the holding's content.
    MobileStashSlot(const Ref<StashedObject>& stashedObject, std::string_view table,
                    std::string_view imgFolder = "thumbnails/");
    ~MobileStashSlot() override;

protected:
    virtual std::string getProductName() const;
    virtual std::string getButtonLabel() const;
    virtual void takeFromStash();

    const Ref<StashedObject> stashedObject_;

private:
    void setupGraphics() override;
    bool isOwned() const override { return true; }
    std::string getCountText() const override;
    void showCount();
    void showSellPopup();
};

}  // namespace fern
