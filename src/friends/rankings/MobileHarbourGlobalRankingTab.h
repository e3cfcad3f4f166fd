#pragma once

#include "friends/rankings/MobileHarbourRankingTab.h"

namespace fern {

// The harbour ranking of all players.
class MobileHarbourGlobalRankingTab : public MobileHarbourRankingTab {
public:
    explicit MobileHarbourGlobalRankingTab(const Ref<TradingBuilding>& harbour);

private:
    void onInfoLoaded(const Value& info) override;
    void requestPlaces(int startPlace, int endPlace) override;
};

}  // namespace fern
