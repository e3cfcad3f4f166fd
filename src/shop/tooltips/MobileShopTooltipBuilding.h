#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

namespace lumencore {
class Clip;
}
class AnimationFx;
class BuyArea;

// What a building's card tells on request, in three columns: the building at work above the card's own button, what
// it brings, and what finishing it costs. The kinds in `ShopTooltips.h` fill the middle column.
class MobileShopTooltipBuilding : public MobilePopupWindow {
public:
    template<class Kind>
    static Ref<MobilePopupWindow> create(const Value& arguments) {
        return make<Kind>(arguments);
    }
    explicit MobileShopTooltipBuilding(const Value& arguments);
    ~MobileShopTooltipBuilding() override;

    void dispose() override;

protected:
    static constexpr int LEFT = 143;  // of the middle column
    static constexpr int TOP = 70;
    static constexpr int LINE = 45;

    void created() override;
    virtual void setupMiddleContent() {}

    // --- For the middle column. Places are those of `content_`, and of a picture its upper left corner.

    void addHeading(int textId, int y, int height = 34);
    void addBrings(std::string_view name, int y);
    void addPicture(std::string_view path, Point place, int side = 52);
    void addResource(std::string_view id, Point place, int amount = 0);
    void addUpkeepAndRewards(std::string_view resourceId, int amount, const Value& rewards, int y);

    const Value objectData_;
    Ref<GUIContainer> content_;

private:
    void setupLeftContent();
    void fitClip();
    void setupRightContent();
    void setupRewards(const Value& rewards, int startY);
    void setupBuyButton();

    void handleTap(platform::TouchEvent& tap);
    void onBuy();
    void onPremiumUnlock();
    void refreshLock();

    const Callback<> buyCallback_, unlockCallback_;
    Ref<GUIContainer> building_;
    Ref<lumencore::Clip> clip_;
    Ref<AnimationFx> effects_;
    Ref<BuyArea> buyArea_;
};

}  // namespace fern
