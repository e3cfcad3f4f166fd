#pragma once

#include "friends/rankings/MobileHarbourRankingTab.h"

namespace fern {

// The harbour ranking of all players.
class MobileHarbourGlobalRankingTab : public MobileHarbourRankingTab {
public:
    MobileHarbourGlobalRankingTab(const Ref<TradingBuilding>& harbour, const Rectangle& area);

private:
    void onInfoLoaded(const Value& info) override;
    void requestPlaces(int startPlace, int endPlace) override;
};

}  // namespace fern
