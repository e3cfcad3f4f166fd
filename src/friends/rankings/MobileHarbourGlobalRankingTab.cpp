#include "friends/rankings/MobileHarbourGlobalRankingTab.h"

#include "buildings/harbour/TradingBuilding.h"

namespace fern {

namespace {
constexpr int titleText = 7089;
}

MobileHarbourGlobalRankingTab::MobileHarbourGlobalRankingTab(const Ref<TradingBuilding>& harbour)
    : MobileHarbourRankingTab(harbour, "icon_ranking_global", titleText) {
    harbour->onGlobalRankingPageLoaded.add(bind(this, &MobileHarbourGlobalRankingTab::updateData));
}

void MobileHarbourGlobalRankingTab::onInfoLoaded(const Value& info) {
    MobileHarbourRankingTab::onInfoLoaded(info);
    showPlayerSlot(playerRow_);
}

void MobileHarbourGlobalRankingTab::requestPlaces(int startPlace, int endPlace) {
    harbour_->requestGlobalRankingPage(startPlace, endPlace);
}

}  // namespace fern
