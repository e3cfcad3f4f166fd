#pragma once

#include <vector>

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class BuyArea;
class Packet;

// What a building's card tells on request: the building in the valley above the card's own button, what it brings, and
// what finishing it costs. The kinds in `ShopTooltips.h` say what it brings. With nothing to say there, the picture
// takes the whole width.
class MobileShopTooltipBuilding : public MobilePopupWindow {
public:
    template<class Kind>
    static Ref<MobilePopupWindow> create(const Value& arguments) {
        return make<Kind>(arguments);
    }
    explicit MobileShopTooltipBuilding(const Value& arguments);
    ~MobileShopTooltipBuilding() override;

protected:
    // A picture such as "resources/wood.png", perhaps with an amount beside it.
    struct Good {
        std::string picture;
        std::string amount = {};
    };
    using Goods = std::vector<Good>;

    void created() override;
    virtual void listFacts() {}

    // --- For `listFacts`. Each fact has a field of its own: a heading above goods, or above a text.

    void introduce(int textId) { introduction_ = textId; }
    void addFact(std::string_view heading, Goods goods);
    void addFact(std::string_view heading, std::string_view text);
    void addUpkeepAndRewards(std::string_view resourceId, int amount, const Value& rewards);
    static Good resource(std::string_view id, int amount = 0);

    const Value objectData_;

private:
    struct Fact {
        std::string heading;
        std::string text = {};
        Goods goods = {};
    };

    void arrange();
    double addName(const Rectangle& area);  // answers where its words end
    void addFacts(const Rectangle& area);
    void placeFact(const Fact& fact, const Rectangle& field);
    void addGoods(const Goods& goods, const Rectangle& area);
    void addCompletion(const Rectangle& area);
    void addBuyArea(Point place, double width);

    void handleTap(platform::TouchEvent& tap);
    void onBuy();
    void onPremiumUnlock();
    void refreshLock();

    const Callback<> buyCallback_, unlockCallback_;
    const Ref<Packet> price_;
    int introduction_ = 0;
    std::vector<Fact> facts_;
    Ref<BuyArea> buyArea_;
};

}  // namespace fern
