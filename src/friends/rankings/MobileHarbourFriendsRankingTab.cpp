/*
 * Ranks the player among the neighbours. The constructor subscribes to the harbour's friends page,
 * requestPlaces asks for it, and onFriends puts the player's row among the answered rows,
 * renumbers them and hands the result to updateData as a single page. The player's row comes from
 * the ranking info, so that has to arrive before the friends' answer.
 */
#include "friends/rankings/MobileHarbourFriendsRankingTab.h"

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"
#include "social/Facebook.h"
#include "social/Friends.h"

namespace fern {

namespace {

constexpr int bookmarkText = 7070;
constexpr int titleText = 7087;
constexpr int noNeighboursText = 7097;
constexpr int inviteText = 1977;

int placeOf(const Value& row) { return row["ranking_place"].toInt(); }

// The text has room for a number, which this button does without.
std::string inviteLabel() {
    std::string label = LockitUtil::getText(inviteText, {""});
    if (const std::size_t gap = label.find("  "); gap != std::string::npos) label.erase(gap, 1);
    return label;
}

}  // namespace

MobileHarbourFriendsRankingTab::MobileHarbourFriendsRankingTab(const Ref<TradingBuilding>& harbour,
                                                               const Rectangle& area)
    : MobileHarbourRankingTab(harbour, area,
                              {.icon = "icon_ranking_friends", .bookmark = bookmarkText, .title = titleText}) {
    holdEverything();
    harbour->onFriendsRankingPageLoaded.add(bind(this, &MobileHarbourFriendsRankingTab::onFriends));
}

void MobileHarbourFriendsRankingTab::show() {
    MobileHarbourRankingTab::show();
    // The base class has run first either way, so the ranking info is asked for even when there is
    // nobody to compare with.
    if (!Friends::getNeighboursCopy().empty()) return;
    container_->addText("ink", {area_.x, 0, area_.width, 60}, G::cnt->getLockit(noNeighboursText));
    container_->addButton("invite", "button_mobile_blue_ipad", {area_.center().x, 110, 1.3, 1}, inviteLabel(),
                          bind(G::facebook, &Facebook::invite));
}

void MobileHarbourFriendsRankingTab::requestPlaces(int, int) { harbour_->requestFriendsRankingPage(); }

void MobileHarbourFriendsRankingTab::onFriends(const Value& answer) {
    // renumber writes into the row it gets. The clone keeps the place among all players in
    // playerRow_, which the next answer needs again to find where the player belongs.
    const Value player = playerRow_.clone();
    const Value rows = renumber(answer["ranking"], player);
    updateData({{"ranking", rows}, {"last_place", rows.size()}});
    showPlayerSlot(player);
}

Value MobileHarbourFriendsRankingTab::renumber(const Value& friendRows, Value playerRow) {
    std::vector<Value> rows;
    for (const Value& row : friendRows.items())
        if (placeOf(row) > 0) rows.push_back(row.clone());
    // The search takes the rows as sorted by place. With friends at 4, 9 and 12 and the player at
    // 9 it stops at 12, so the player goes in third and the four are numbered 1 to 4.
    const auto isBehindPlayer = [&](const Value& row) { return placeOf(row) > placeOf(playerRow); };
    if (playerRow.isObject()) rows.insert(std::ranges::find_if(rows, isBehindPlayer), playerRow);

    int place = 0;
    for (Value& row : rows) row.set("ranking_place", ++place);
    return Value::list(std::move(rows));
}

}  // namespace fern
