#pragma once

#include "friends/rankings/MobileBaseRankingTab.h"

namespace fern {

class ListArrows;

// All players of the trophy tree's contest who do not stand on its podium, beginning at the player's own place.
class GlobalRankingTab : public MobileBaseRankingTab {
public:
    GlobalRankingTab(int playerPlace, double width);
    ~GlobalRankingTab() override;

    void show() override;
    void dispose() override;

private:
    void requestPlaces(int startPlace, int endPlace) override;
    Ref<IRankingItem> createSlot(const Value& row) override;
    void onCounterStep(PlaceNumber firstVisiblePlace) override;
    void onCounterStopped() override;

    void onPage(const Value& page);
    void onArrowPressed(Direction direction);

    const int playerPlace_;
    const double arrowDistance_;
    Ref<ListArrows> arrows_;
    Ref<GUITextField> counter_;  // over the arrow that is held
};

}  // namespace fern
