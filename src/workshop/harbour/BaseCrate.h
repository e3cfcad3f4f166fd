#pragma once

#include "buildings/harbour/TradingItem.h"
#include "gui/controls/MobileTab.h"

namespace fern {

class Multipacket;
class ResourceModel;
class TradingBuilding;

// The card of one crate. It is also the tab of its own radio button: showing it opens its details beside the grid,
// with what the crate needs and pays, and the buttons that fill it.
class BaseCrate : public MobileTab {
public:
    const TradingItem& item() const { return item_; }
    void markAsLoaded(bool byFriend = false);

    void show() override;
    void hide() override;
    void dispose() override;

protected:
    static constexpr const char* LOADED_BY_FRIEND_ASSET_ID = "popups/order_blue_box";
    // Of the details, from their middle.
    static constexpr double buttonScale = 0.95;
    static constexpr int buyY = 36, askY = 124, loadY = 212;

    // Its details go into a container that lies at their middle.
    BaseCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate, const Ref<GUIContainer>& detailsPlace,
              const char* plainBox);
    ~BaseCrate() override;
    void created() override;

    virtual bool canBeFilled() const { return true; }  // else it shows neither goods nor buttons
    virtual void loadOnShip() = 0;                     // the player has all that it takes
    virtual void update();                             // the player's amount has changed
    void drawBox();

    const Ref<TradingBuilding> harbour_;
    TradingItem item_;
    Ref<GUIContainer> buttons_;  // while the details show
    Ref<GUIButton> loadButton_;

private:
    void addFace();
    void addDescription();
    void addButtons();
    void showHolding();
    void buyOne();
    void onLoad();
    void buyMissingAndLoad();
    Ref<Multipacket> cartOfMissing() const;

    const char* const plainBox_;
    const Ref<ResourceModel> model_;
    const Ref<GUIImage> box_;
    Ref<GUIContainer> face_;  // the goods, or a tick
    const Ref<GUIContainer> detailsPlace_;
    Ref<GUIContainer> details_;
    Ref<GUITextField> productName_;
    Ref<GUIButton> goldButton_;
    Ref<GUIImage> loadTick_;
};

}  // namespace fern
