/*
 * Lays out a harbour ranking as a column of seven rows and keeps the player's own line at the
 * bottom of the area. Each show asks for the ranking info and starts the list at place 1. The info
 * fills playerRow_, by which createSlot recognises the player in the list and from which the
 * subclasses draw the line below.
 */
#include "friends/rankings/MobileHarbourRankingTab.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "friends/rankings/HarbourRankingSlot.h"
#include "gui/widgets/Widgets.h"
#include "social/neighbours/FriendData.h"
#include "social/RankingsManager.h"
#include "world/GameState.h"

namespace fern {

namespace {
// Slots are placed by their middle. The first lies 30 below the top of the area, the seventh at 30
// + 6 * 66 = 426.
constexpr double halfRow = 30, rowPitch = 66;
}

MobileHarbourRankingTab::MobileHarbourRankingTab(const Ref<TradingBuilding>& harbour, const Rectangle& area,
                                                 const Labels& labels)
    : MobileBaseRankingTab(
          {.visibleSlots = 7, .firstPlace = 1, .origin = {area.center().x, area.y + halfRow}, .offset = {0, rowPitch}}),
      harbour_(harbour), area_(area), titleText_(labels.title) {
    if (!G::stateMgr->isInFriendMode()) setLabel(labels.icon, labels.bookmark);
}

MobileHarbourRankingTab::~MobileHarbourRankingTab() = default;

void MobileHarbourRankingTab::show() {
    MobileBaseRankingTab::show();
    container_->addText("sign_large", {0, -286, 400, 48}, G::cnt->getLockit(titleText_), {.vAlign = IText::MIDDLE});
    // Subscribed before the request, so that an answer given at once is not missed.
    harbour_->onRankingInfoLoaded.addOnce(bind(this, &MobileHarbourRankingTab::onInfoLoaded));
    harbour_->getRankingInfo();
    goTo(1);
}

void MobileHarbourRankingTab::hide() {
    // The info may still be on its way. Without this the old subscription would outlive the
    // showing.
    harbour_->onRankingInfoLoaded.remove(bind(this, &MobileHarbourRankingTab::onInfoLoaded));
    playerSlot_ = nullptr;
    MobileBaseRankingTab::hide();
}

void MobileHarbourRankingTab::onInfoLoaded(const Value& info) {
    if (info["player_place"].toInt() <= 0) return;
    // The info is brought into the shape of a listed row, so that toFriendData can read both
    // alike.
    playerRow_ = {{"player_id", info["player_id"]},
                  {"ranking_place", info["player_place"]},
                  {"calculated_points", info["calculated_points"]},
                  {"ranking_point", info["player_points"]},
                  {"level", G::player->getCharacteristic("level")},
                  {"nick", G::playerState["nick"]}};
}

Ref<IRankingItem> MobileHarbourRankingTab::createSlot(const Value& row) {
    const bool isOwn = row["player_id"] == playerRow_["player_id"];
    return make<HarbourRankingSlot>(RankingsManager::toFriendData(row), area_.width,
                                    isOwn ? HarbourRankingSlot::own : HarbourRankingSlot::listed);
}

void MobileHarbourRankingTab::showPlayerSlot(const Value& row) {
    // A page can arrive after the tab was hidden, and a player without a place has no row to show.
    if (isHidden() || row.isNothing()) return;
    container_->disposeChild(playerSlot_);
    const auto slot =
        make<HarbourRankingSlot>(RankingsManager::toFriendData(row), area_.width, HarbourRankingSlot::own);
    playerSlot_ = container_->add(slot, {area_.center().x, area_.bottom() - halfRow});
    slot->show();
}

}  // namespace fern
