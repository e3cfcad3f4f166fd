#pragma once

#include "friends/rankings/MobileHarbourRankingTab.h"

namespace fern {

// The harbour ranking of the neighbours and the player, who are numbered among themselves.
class MobileHarbourFriendsRankingTab : public MobileHarbourRankingTab {
public:
    MobileHarbourFriendsRankingTab(const Ref<TradingBuilding>& harbour, const Rectangle& area);

    void show() override;

    // Copies of the rows that have a place, numbered from 1. The player's row, if any, follows those it is tied with,
    // and gets its number too.
    static Value renumber(const Value& friendRows, Value playerRow);

private:
    void requestPlaces(int startPlace, int endPlace) override;
    void onFriends(const Value& answer);
};

}  // namespace fern
