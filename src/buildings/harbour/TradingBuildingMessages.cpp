// What a harbour asks of the server, and what it does with the answers.

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/Options.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "social/VisitManager.h"

namespace fern {

// --- Requests

void TradingBuilding::loadResource(int index, std::string_view friendId) {
    // For a friend's ship no crate is marked here; the answers do that through loadItem(). The
    // arrival time goes along with the request, and the friend's list is asked for right after it.
    if (!friendId.empty()) {
        G::c2s->loadCrateOfFriend(tile(), index, friendId, arrivedTime_);
        return getListLoadedByFriend(friendId);
    }
    // At home the crate is marked before the server has answered. If it was the last one,
    // onCargoChanged() only schedules the departure, so loadCrate still goes out ahead of it.
    loadItem(index, false);
    recordPacked(index);
    G::c2s->loadCrate(tile(), index);
}

void TradingBuilding::askFriend(int index) {
    if (TradingItem* item = findItem(index)) item->asked = true;
    G::c2s->askFriendsForCrate(tile(), index);
    // Dispatched after the mark is set, so the count includes this crate.
    friendAskedSignal.dispatch(getCurrentAskCount());
}

// Crates that a friend has filled still count, because loadItem() leaves them asked. Of three
// asked crates, one filled by a friend leaves the count at 3, while one filled by the player
// brings it down to 2.
int TradingBuilding::getCurrentAskCount() const { return int(std::ranges::count_if(items_, &TradingItem::asked)); }

int TradingBuilding::getMaxAskCount() const { return G::cnt->getParameter("trading_items_max_ask_count").toInt(); }

void TradingBuilding::getListLoadedByFriend(std::string_view friendId) {
    G::c2s->getFriendTraderInfo(tile(), friendId);
}

void TradingBuilding::getRankingInfo() { G::c2s->getTradingRankingInfo(tile()); }

void TradingBuilding::requestGlobalRankingPage(int startPlace, int endPlace) {
    G::c2s->getTradingRankingPage(tile(), startPlace, endPlace);
}

void TradingBuilding::requestFriendsRankingPage() { G::c2s->getTradingFriendsRanking(tile()); }

// --- Answers. They name no harbour, so every harbour hears them all.

void TradingBuilding::registerReplies() {
    // The inner function holds a reference to a signal of this harbour, so it must not outlive it.
    // destroy() sees to that by unregistering everything under id_.
    const auto passTo = [this](Signal<const Value&>& signal) {
        return bind(this, [&signal](const Value& data) { signal.dispatch(data); });
    };
    // Two messages share handleFriendLoadResponse(), which tells them apart by whether a crate's
    // index came with them.
    const std::pair<const char*, DispatchManager::Listener> replies[] = {
        {"trading_building_update", bind(this, &TradingBuilding::setState)},
        {"trading_building_update_from_transaction", bind(this, &TradingBuilding::handleItemUpdate)},
        {"trading_building_friend_update", bind(this, &TradingBuilding::handleListLoadedByFriendResponse)},
        {"friend_loading", bind(this, &TradingBuilding::handleFriendLoadResponse)},
        {"trader_was_sent", bind(this, &TradingBuilding::handleFriendLoadResponse)},
        {"get_ranking_info", passTo(onRankingInfoLoaded)},
        {"trading_rankig_page", passTo(onGlobalRankingPageLoaded)},  // so the server spells these two
        {"trading_friends_rankig", passTo(onFriendsRankingPageLoaded)},
    };
    for (const auto& [name, handler] : replies) {
        G::dispatcher->dispatchMgr->registerCallback(id_, name, handler);
        G::dispatcher->dispatchMgr->allowLateAnswers(name);
    }
}

// It names only a number, and may come when the ship has left: then it is no crate of the next order.
void TradingBuilding::handleItemUpdate(const Value& index) {
    const TradingItem* item = findItem(index.toInt());
    // The index must belong to the present order, the ship must lie at the pier without having
    // been sent off, and the crate must be asked for or loaded already. Otherwise the message is
    // dropped without a trace.
    if (G::visitMgr->isAway() || !takesCargo() || !item || !(item->asked || item->loaded)) return;
    loadItem(index.toInt(), true);
    recordPacked(index.toInt());
    onItemLoadedByFriend.dispatch(index.toInt());
}

// Without a crate it means that the friend's ship has left.
void TradingBuilding::handleFriendLoadResponse(const Value& data) {
    // Crates are numbered from 1, so 0 is free to mean that no index was sent.
    const int index = data["index"].toInt();
    if (index == 0) return sendTrader();
    loadItem(index, true);
}

void TradingBuilding::handleListLoadedByFriendResponse(const Value& data) {
    // Each call may find the ship full, but the departure is scheduled once only. The icon is
    // worked out after the loop, when all marks are set, and the window hears last, so it reads
    // finished crates.
    for (const Value& index : data["package_list"].items()) loadItem(index.toInt(), true);
    setupIndicator();
    onItemsListLoadedByFriend.dispatch(data["package_list"]);
}

// --- Marks on crates

TradingItem* TradingBuilding::findItem(int index) {
    // The pointer leads into items_ and is good only until setState() replaces the list, so it
    // must not be kept. An unknown index gives null.
    const auto found = std::ranges::find(items_, index, &TradingItem::index);
    return found == items_.end() ? nullptr : &*found;
}

void TradingBuilding::loadItem(int index, bool byFriend) {
    if (TradingItem* item = findItem(index)) {
        // For a loaded crate, asked tells who filled it: true for a friend, false for the player,
        // even if friends had been asked before. An unknown index changes no crate, but the pier
        // is still refreshed.
        item->loaded = true;
        item->asked = byFriend;
    }
    onCargoChanged();
}

void TradingBuilding::recordPacked(int index) {
    // The record counts from 0 and crates from 1, so crate 3 goes into slot 2. The check keeps
    // indexes outside the order from being written.
    if (index > 0 && findItem(index))
        G::options->setTraderPackagePackedTimestamp(id_, index - 1, G::timeMgr->getCurrentTime());
}

}  // namespace fern
