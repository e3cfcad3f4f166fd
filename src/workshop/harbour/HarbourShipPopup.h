#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class MobileHarbourOrderTab;
class MobileRadioButtonGroup;
class LabelledTab;
class TradingBuilding;

// The window of a harbour: the ship's order and two rankings, each behind a bookmark. A visitor sees only the order.
// It closes when the ship leaves.
class HarbourShipPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit HarbourShipPopup(const Ref<TradingBuilding>& harbour);
    ~HarbourShipPopup() override;

    void dispose() override;

private:
    enum Bookmark { ORDER, FRIENDS_RANKING, GLOBAL_RANKING };

    void addScene(const Rectangle& area);
    void addTab(Bookmark bookmark, const Ref<LabelledTab>& tab);
    void onLockChanged(bool unlocked);

    inline static int& currentBookmark_ = perGame(0);

    const Ref<MobileRadioButtonGroup> bookmarks_;
    Ref<MobileHarbourOrderTab> orderTab_;
};

}  // namespace fern
