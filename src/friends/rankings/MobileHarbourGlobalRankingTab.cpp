/*
 * Fills the list with pages from the ranking of all players. They go from the harbour's signal
 * straight to updateData, and the place in the ranking info fits this list without renumbering.
 */
#include "friends/rankings/MobileHarbourGlobalRankingTab.h"

#include "buildings/harbour/TradingBuilding.h"

namespace fern {

namespace {
constexpr int bookmarkText = 4290;
constexpr int titleText = 7089;
}  // namespace

MobileHarbourGlobalRankingTab::MobileHarbourGlobalRankingTab(const Ref<TradingBuilding>& harbour, const Rectangle& area)
    : MobileHarbourRankingTab(harbour, area,
                              {.icon = "icon_ranking_global", .bookmark = bookmarkText, .title = titleText}) {
    harbour->onGlobalRankingPageLoaded.add(bind(this, &MobileHarbourGlobalRankingTab::updateData));
}

// The base class has to fill playerRow_ first. The player's line needs no page, so it is drawn
// here.
void MobileHarbourGlobalRankingTab::onInfoLoaded(const Value& info) {
    MobileHarbourRankingTab::onInfoLoaded(info);
    showPlayerSlot(playerRow_);
}

void MobileHarbourGlobalRankingTab::requestPlaces(int startPlace, int endPlace) {
    harbour_->requestGlobalRankingPage(startPlace, endPlace);
}

}  // namespace fern
