#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/windows/CardShelf.h"

namespace fern {

class BuyArea;
class Packet;

// The card of one product. It is empty until its list shows it. Each kind says what buying means; the cards of the
// stash put a face of their own together from the same parts.
class MobileShopSlot : public GUIContainer, public IShelfCard {
public:
    MobileShopSlot(std::string_view productId, std::string_view productTable,
                   std::string_view imgFolder = "thumbnails/");
    ~MobileShopSlot() override;

    double leastWidth() const override { return 404; }
    void setArea(const Rectangle& area) override;
    void show() override;
    void hide() override;
    void dispose() override;
    void addArrow();  // shows it to a player who was led here for it

    virtual void buy();
    void premiumUnlock();
    virtual void completeTransaction() {}

protected:
    virtual void setupGraphics();  // the whole face; `productData_` is read by now

    // Where its parts lie. A tall card has its picture above the words, a broad one beside them. A small one tells what
    // is in a pack within the picture's frame. The button always lies at the same place, where the arrows of the
    // tutorial expect it.
    struct Layout {
        Rectangle card, frame, picture, name, facts, button;
        Point count;  // the middle of the count's tag, which is beside the name or on the picture
    };
    Layout layout() const;
    Point cornerPlace() const;  // where a round button has room in the picture

    // --- Parts of the face, in drawing order

    void addPaper();
    void addPicture();
    virtual void setupTexts();            // a second call replaces the lines
    void addName(std::string_view name);  // adds the count, too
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
    Ref<GUITextField> countLabel_;

private:
    bool isPrecious() const;  // it costs runes or money
    void setupCard();
    void addLockOverlay();
    void payUnlock(const Ref<Packet>& packet);
    void refreshLock();

    Point size_{314, 536};
    Value locked_;
    Ref<GUIContainer> lockOverlay_;
    Ref<BuyArea> buyArea_;
};

}  // namespace fern
