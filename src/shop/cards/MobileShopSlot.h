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
    static constexpr Point BUTTON_PLACE{0, 217};

    MobileShopSlot(std::string_view productId, std::string_view productTable,
                   std::string_view imgFolder = "thumbnails/");
    ~MobileShopSlot() override;

    void setWidth(double width) { width_ = width; }  // before it shows

    void show() override;
    void hide() override;
    void dispose() override;

    virtual void buy();
    void premiumUnlock();
    virtual void completeTransaction() {}

protected:
    virtual void setupGraphics();  // the whole face; `productData_` is read by now

    double buttonWidth() const { return width_ - 32; }
    Point cornerPlace() const { return {width_ / 2 - 56, -212}; }  // for a round button in the picture

    // --- Parts of the face, in drawing order

    void addPaper();
    void addPicture();
    virtual void setupTexts();  // a second call replaces the lines
    // Gives the count, if it has one.
    Ref<GUITextField> addName(std::string_view name, std::string_view count = {}, bool isAtLimit = false);
    virtual void setupStars();

    // --- What differs by kind

    virtual bool isOwned() const { return false; }
    virtual bool limitCheck() const;
    virtual bool isPlacedOnMap() const { return true; }
    virtual std::string getPriceSuffix() const { return {}; }
    virtual std::string getCountText() const { return {}; }  // how many the player has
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
    bool isPrecious() const;  // it costs runes or money
    Rectangle pictureArea() const { return {16 - width_ / 2, -252, width_ - 32, 246}; }
    void setupCard();
    void addLockOverlay();
    void payUnlock(const Ref<Packet>& packet);
    void refreshLock();

    double width_ = PITCH - 12;
    Value locked_;
    Ref<GUIContainer> lockOverlay_;
    Ref<BuyArea> buyArea_;
};

}  // namespace fern
