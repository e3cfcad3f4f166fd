#pragma once

#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class BuyArea;
class Packet;

// The card of one product, around its middle. It is empty until its list shows it. Each kind says what buying means;
// the cards of the stash put a face of their own together from the same parts.
class MobileShopSlot : public GUIContainer, public IScrollableItem {
public:
    static constexpr int PITCH = 330;
    static constexpr Point BUTTON_PLACE{0, 187};
    static constexpr Point CORNER_PLACE{126, -203};  // for a round button

    MobileShopSlot(std::string_view productId, std::string_view productTable,
                   std::string_view imgFolder = "thumbnails/");
    ~MobileShopSlot() override;

    void show() override;
    void hide() override;
    void dispose() override;

    virtual void buy();
    void premiumUnlock();
    virtual void completeTransaction() {}

protected:
    virtual void setupGraphics();  // the whole face; `productData_` is read by now

    // --- Parts of the face, in drawing order

    void addPaper(std::string_view picture = "paper_mobile_vertical_ipad");
    void addPicture();
    virtual void setupTexts();  // a second call replaces the lines
    void addName(std::string_view name);
    virtual void setupStars();

    // --- What differs by kind

    virtual bool limitCheck() const;
    virtual bool isPlacedOnMap() const { return true; }
    virtual std::string getPriceSuffix() const { return {}; }
    virtual std::string getOrboUnlockStat() const { return {}; }

    bool costsPremium() const;
    void buyPacket();  // and completes the transaction when it is paid

    const std::string productTable_;
    const std::string imgFolder_;
    Value productData_;
    Ref<Packet> packet_;  // the price; made with the shop's own face
    Ref<GUIImage> img_;
    Ref<GUIContainer> textsContainer_;

private:
    void setupCard();
    void addLockOverlay();
    void refreshLock();

    Value locked_;
    Ref<GUIContainer> lockOverlay_;
    Ref<BuyArea> buyArea_;
};

}  // namespace fern
