/*
 * Passes the server's messages about friends, visits, rankings, notifications and purchases on to
 * the managers held in G. Two tables pair a message name with a function that takes the message's
 * data: one-line reactions are lambdas in the table, the longer ones are the functions above it.
 * The functions keep nothing of their own between messages. What has to last goes into a manager
 * or G::playerState, and it is written before the popup or call that may look for it there.
 */
#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/drops/DropManager.h"
#include "economy/Player.h"
#include "friends/invite/MobileSuggestedFriendsPopup.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/handlers/MessageHandlers.h"
#include "progress/daily/MobileDailyRewardsPopup.h"
#include "publisher/notifications/NotificationManager.h"
#include "publisher/store/IInAppPurchase.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"
#include "social/RankingsManager.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

void setVisitMacros(const Value& data) {
    G::visitMgr->visitMacrosRawData = data["all_macros"];
    // The raw data and the listener go in before initVisitMacros(), which is handed nothing and
    // may signal macrosInited before it returns. A listener added afterwards could miss that
    // signal.
    G::visitMgr->macrosInited.addOnce(bind(G::visitMgr, &VisitManager::showMacroMarkers));
    G::visitMgr->initVisitMacros();
}

void giveDailyReward(const Value& data) {
    // The popup gets no arguments here, so the reward info has to be in the player's state before
    // it is added.
    G::playerState.set("daily_rewards", data["daily_reward_info"]);
    MobileDailyRewardsPopup::forgetSkippedDays();
    G::popwMgr->addPopup(PopupEnum::DAILY_REWARDS_POPUP);
}

void showBoards(const Value& data) {
    for (const Value& board : data["board_list"].items()) {
        // The game does not start without the GPU, so there is nothing to warn the player of.
        if (board[1] == "acceleration_disabled") {
            Logger::warn("Skipped the board about hardware acceleration.");
            continue;
        }
        // The popup takes the two parts the other way round: the board ["a", "b"] becomes the
        // arguments "b" and ["a"]. A board skipped above also leaves out the signal on the next
        // line.
        G::popwMgr->addPopup(PopupEnum::NEWS_POPUP, {board[1], Value::list({board[0]})});
        G::dropMgr->autoPickupDisabled.dispatch();
    }
}

void handleNotificationReward(const Value& data) {
    const Value id = data["notification_id"];
    // This one id is shown in a popup that is given the reward. The return keeps the same reward
    // from being dropped on the hero as well.
    if (id == MT::RECOLLECTION) {
        G::popwMgr->addPopup(PopupEnum::NOTIFICATION_REWARD, {id, data["reward"]});
        return;
    }
    G::dropMgr->dropOnHero(data["reward"], id.toText());
}

// Any verdict but success is a refusal. The purchase stays with the store where there is none: the server does not
// know the product yet, or says nothing.
void paymentStatus(const Value& data) {
    // "success" verifies the receipt, "" and "unknown_product" leave it unchecked, and another
    // word, say "expired", refuses it. Only the first case needs the transaction id.
    const std::string_view status = data["status"].text();
    const std::string product = data["product_id"].toText();
    if (status == "success")
        G::iapMgr->didVerifyReceipt(data["transaction_id"].toText(), product);
    else if (status.empty() || status == "unknown_product")
        G::iapMgr->couldNotCheckReceipt(product);
    else
        G::iapMgr->didNotVerifyReceipt(product);
}

}  // namespace

// The five ranking messages share one handler and differ in the kind passed beside the data.
const std::vector<MessageHandler> playerHandlers = {
    {"set_friend_info", [](const Value& data) { G::partnerMgr->updateNeighboursLevels(data["friend_data"]); }},
    {"set_friend_statistics",
     [](const Value& data) { G::collectionsManager->updateFriendsStatistics(data["friends_statistics"]); }},
    {"set_visit_macros", setVisitMacros},

    {"event_rankig_top_players",
     [](const Value& data) { G::rankingMgr->handleRankingRequest(data, RankingsManager::INFO); }},
    {"event_rankig_page", [](const Value& data) { G::rankingMgr->handleRankingRequest(data, RankingsManager::PAGE); }},
    {"get_final_reward_info",
     [](const Value& data) { G::rankingMgr->handleRankingRequest(data, RankingsManager::FINAL_REWARD); }},
    {"get_waiting_reward_info",
     [](const Value& data) { G::rankingMgr->handleRankingRequest(data, RankingsManager::WAITING_REWARD); }},
    {"get_statistic", [](const Value& data) { G::rankingMgr->handleRankingRequest(data, RankingsManager::STATISTIC); }},

    {"add_notifications", [](const Value& data) { G::notificationManager->updateNativeQueue(data["notifications"]); }},
    {"payment_status", paymentStatus},

    {"map_statistics", [](const Value& data) { LoginDataStatistic("map", data).dispatchStatistic(); }},
};

// A broken chain opens the same popup as the daily reward, but hands it the skipped days and
// leaves the player's state as it is.
const std::vector<MessageHandler> windowHandlers = {
    {"mapping", [](const Value& data) { G::facebook->handleMappingResponse(data); }},
    {"proposed_players", MobileSuggestedFriendsPopup::onAnswer},
    {"give_daily_reward", giveDailyReward},
    {"daily_reward_chain_broken",
     [](const Value& data) { G::popwMgr->addPopup(PopupEnum::DAILY_REWARDS_POPUP, {data["skipped_days"]}); }},
    {"show_boards", showBoards},
    {"handle_notification_reward", handleNotificationReward},
};

}  // namespace fern
