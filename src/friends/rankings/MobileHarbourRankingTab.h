#pragma once

#include "friends/rankings/MobileBaseRankingTab.h"

namespace fern {

class TradingBuilding;

// A ranking by harbour points that runs downwards, with the player's own line beneath it.
class MobileHarbourRankingTab : public MobileBaseRankingTab {
public:
    ~MobileHarbourRankingTab() override;

    void show() override;
    void hide() override;

protected:
    struct Labels {
        std::string_view icon;
        int bookmark, title;  // text ids
    };
    MobileHarbourRankingTab(const Ref<TradingBuilding>& harbour, const Rectangle& area, const Labels& labels);

    virtual void onInfoLoaded(const Value& info);  // comes before the first page
    Ref<IRankingItem> createSlot(const Value& row) override;
    void showPlayerSlot(const Value& row);

    const Ref<TradingBuilding> harbour_;
    const Rectangle area_;
    Value playerRow_;  // with the place among all players; nothing while the player has none

private:
    const int titleText_;
    Ref<GUIContainer> playerSlot_;
};

}  // namespace fern
