/*
 * Shows the running contest and carries it over its end. Each showing builds empty containers and
 * asks for the ranking; onInfo fills them and then either counts down or asks for the final
 * reward. An answer to that request can open the reward popup, reload the tab, or start a wait
 * that ends in the same request again. Timers and signals reach this object from outside, so
 * hide() must detach both before it lets go of the containers.
 */
#include "friends/rankings/MobileTrophyTreeRankingTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/rankings/GlobalRankingTab.h"
#include "friends/rankings/MobileTrophyTreeRewardPopup.h"
#include "friends/rankings/Podium.h"
#include "friends/rankings/RankingCloud.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "social/neighbours/FriendData.h"
#include "social/PartnerManager.h"
#include "social/RankingsManager.h"

namespace fern {

namespace {

constexpr int bookmarkText = 6308;
constexpr int podiumText = 6313;
constexpr int timeLeftText = 6314;
constexpr int countingText = 6739;
constexpr int yourPointsText = 6731;
constexpr int personalBestText = 6317;
constexpr int allTimeBestText = 6315;
constexpr int namelessText = 4644;
constexpr int ordinalTexts[] = {6732, 6733, 6734};  // by the last digit, from 1
constexpr int plainPlaceText = 6735;

constexpr int CHALLENGE_TIME_ID = 0;
constexpr int REPEAT_REQUEST_ID = 1;
constexpr std::string_view STATUS_READY = "ready";
constexpr int secondsBetweenReloads = 10;

constexpr double recordsWidth = 224, gap = 14;
constexpr double shelfHeight = 192;
constexpr double aboveStep = 60;  // so far the middle of a face stands above its step

// The area right of the records: it starts 224 + 14 = 238 after the page's left edge and runs to
// its right edge, down to the given bottom.
Rectangle besideRecords(const Rectangle& page, double bottom) {
    const double left = page.x + recordsWidth + gap;
    return {left, page.y, page.right() - left, bottom - page.y};
}

// In ink, as the sky behind them is pale.
std::string_view podiumNameStyle(const FriendData& player) {
    return G::partnerMgr->friends->getNeighbourById(player.id) ? "hint_blue" : "hint_2";
}

// The card's origin is the middle of the face. pointsBelow leads from there down to the front of
// the step, which differs from step to step.
void addPodiumCard(GUIContainer& card, const Ref<FriendData>& player, double pointsBelow) {
    card.addImage("ranking_laurel", {0, -1, 0.88});  // its stems end behind the sash
    FriendParts::addFramedAvatar(card, player->id, {0, 0, 0.8})
        ->addListener("touchTap", bind(&card, [&card, player] {
                          // The handler keeps its own reference to the player, because a tap comes
                          // after this function has returned.
                          RankingCloud::show(*player, card, {0, -88});
                      }));
    card.add(make<MobileUserNameTextField>(player, podiumNameStyle(*player), 180, 32), {-90, -86});

    const int digit = player->rankingPlace % 10;
    // Place 2 takes ordinalTexts[1], which is 6733, while a place ending in 0 or in 4 to 9 takes
    // the plain text.
    const int placeText = digit >= 1 && digit <= 3 ? ordinalTexts[digit - 1] : plainPlaceText;
    card.addImage("ribbon", {0, 40});
    card.addText("notify_no", {-48, 27, 96, 24}, G::cnt->getLockit(placeText), {.parameters = {player->rankingPlace}});
    RankingLook::addWithIcon(card, {0, pointsBelow}, "sign", std::to_string(player->calculatedPoints));
}

void addRecordCard(GUIContainer& card, int labelText, const Value& record, std::string_view holder = {}) {
    // A card with a holder needs one more line, so its points move down by 26, from 16 to 42, and
    // the taller picture by half of that, to keep its upper edge in line.
    const double lower = holder.empty() ? 0 : 26;
    card.addImage(holder.empty() ? "ranking_record" : "ranking_record_tall", {0, lower / 2});
    card.addText("hint_2", {-100, -40, 200, 30}, G::cnt->getLockit(labelText));
    if (!holder.empty()) MobileUserNameTextField::addName(card, "hint_1_blue", {-100, -12, 200, 28}, holder);
    RankingLook::addWithIcon(card, {0, 16 + lower}, "amount_4", std::to_string(record.toInt()));
}

}  // namespace

MobileTrophyTreeRankingTab::MobileTrophyTreeRankingTab(const Rectangle& page) : page_(page) {
    setLabel("icon_ranking_global", bookmarkText);
}

MobileTrophyTreeRankingTab::~MobileTrophyTreeRankingTab() = default;

void MobileTrophyTreeRankingTab::show() {
    LabelledTab::show();
    topStatsContainer_ = container_->addGroup({page_.x + recordsWidth / 2, page_.y});
    timeContainer_ = container_->addGroup({page_.right() - 268, tabFoot - 48});
    rankingContainer_ = container_->addGroup();

    // Both listeners stand before the request. INFO is heard once for each showing, whereas
    // FINAL_REWARD stays connected, as several answers may come before the server has counted.
    G::rankingMgr->signal(RankingsManager::INFO).addOnce(bind(this, &MobileTrophyTreeRankingTab::onInfo));
    G::rankingMgr->signal(RankingsManager::FINAL_REWARD).add(bind(this, &MobileTrophyTreeRankingTab::onFinalReward));
    G::rankingMgr->requestRankingInfo();
}

void MobileTrophyTreeRankingTab::hide() {
    // An answer that came after hiding would write into containers that are null by then, so this
    // also takes back an INFO listener that has not fired yet.
    G::rankingMgr->signal(RankingsManager::INFO).remove(bind(this, &MobileTrophyTreeRankingTab::onInfo));
    G::rankingMgr->signal(RankingsManager::FINAL_REWARD).remove(bind(this, &MobileTrophyTreeRankingTab::onFinalReward));
    G::timerMgr->remove(this);
    shouldFinish_ = false;  // by the next showing another contest may run
    topStatsContainer_ = timeContainer_ = rankingContainer_ = nullptr;
    timeText_ = nullptr;
    LabelledTab::hide();
}

void MobileTrophyTreeRankingTab::onInfo(const Value& info) {
    rankingEndTimestamp_ = info["event_end"].toInt64();
    if (RankingsManager::getTimeLeft(rankingEndTimestamp_) > 0)
        startCountdown();
    else if (endedWithoutReward_ == rankingEndTimestamp_)
        G::timerMgr->addObject(this, secondsBetweenReloads, REPEAT_REQUEST_ID);
    else
        requestFinalReward();
    addRecords(info);
    addRanking(info);
}

void MobileTrophyTreeRankingTab::addRecords(const Value& info) {
    const Value holder = info["all_time_best_nickname"];
    addRecordCard(*topStatsContainer_->addGroup({0, 49}), yourPointsText, info["player_points"]);
    addRecordCard(*topStatsContainer_->addGroup({0, 156}), personalBestText, info["personal_best"]);
    // Without a nickname the card names a substitute, which keeps it tall like the others of its
    // kind.
    addRecordCard(*topStatsContainer_->addGroup({0, 263}), allTimeBestText, info["all_time_best"],
                  holder.isTrue() ? holder.toText() : G::cnt->getLockit(namelessText));
}

void MobileTrophyTreeRankingTab::addRanking(const Value& info) {
    const Rectangle shelf{page_.x, page_.bottom() - shelfHeight, page_.width, shelfHeight};
    const Rectangle view = besideRecords(page_, shelf.y - gap);
    const Podium podium(*rankingContainer_, view);
    rankingContainer_->addText("heading", {view.x + 20, view.y + 6, view.width - 40, 48},
                               G::cnt->getLockit(podiumText));
    const std::span<const Value> best = info["ranking"].items();
    // With fewer than three players the remaining steps stay empty.
    for (std::size_t i = 0; i < std::min(best.size(), std::size(podium.steps)); ++i) {
        const auto& [top, front] = podium.steps[i];
        const Point face{top.x, top.y - aboveStep};
        // On the first step the top is at -120 and the front at -57 from the podium's foot. The
        // face is then at -180 and the points go 123 below it.
        addPodiumCard(*rankingContainer_->addGroup(face), RankingsManager::toFriendData(best[i]), front.y - face.y);
    }
    addStretched(*rankingContainer_, "ranking_shelf", shelf);
    rankingContainer_->add(make<GlobalRankingTab>(info["player_place"].toInt(), page_.width), {0, shelf.center().y})
        ->show();
}

// --- The countdown

void MobileTrophyTreeRankingTab::startCountdown() {
    const int seconds = RankingsManager::getTimeLeft(rankingEndTimestamp_);
    timeContainer_->addImage("ranking_time");
    timeContainer_->addText("sign_small", {-190, -20, 120, 40}, G::cnt->getLockit(timeLeftText),
                            {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
    timeText_ = timeContainer_->addText("condition_2", {-60, -20, 246, 40}, "",
                                        {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // Writes the first value before the timer runs, so the field is never seen empty while waiting
    // for an update.
    showTimeLeft(seconds);
    G::timerMgr->addObject(this, seconds, CHALLENGE_TIME_ID);
}

void MobileTrophyTreeRankingTab::showTimeLeft(int seconds) {
    shownSeconds_ = seconds;
    timeText_->setText(LockitUtil::getFormattedTimeText(seconds, true, false, 1, 4));
}

void MobileTrophyTreeRankingTab::onTimerUpdate(double actual, double total, int id, const Value&) {
    // Whole seconds, rounded down and never negative: a total of 90 with 12.4 gone shows 77. The
    // text is set again only when that number changes.
    const int seconds = std::max(0, int(total - actual));
    if (id == CHALLENGE_TIME_ID && seconds != shownSeconds_) showTimeLeft(seconds);
}

void MobileTrophyTreeRankingTab::onTimerFinish(int id, const Value&) {
    // Set before the request, since onFinalReward clears the podium for the wait only if the
    // countdown ended here. A repeat timer leaves the flag as it was.
    if (id == CHALLENGE_TIME_ID) shouldFinish_ = true;
    requestFinalReward();
}

// --- The end

void MobileTrophyTreeRankingTab::requestFinalReward() {
    G::rankingMgr->requestRankingFinalRewardInfo(rankingEndTimestamp_);
}

void MobileTrophyTreeRankingTab::onFinalReward(const Value& answer) {
    if (answer["status"] != STATUS_READY) {
        // If the contest was over before the tab opened, an unready answer leaves the ranking in
        // view.
        if (shouldFinish_) awaitFinalReward(answer["timestamp"].toInt());
    } else if (answer["reward"].size() == 0) {
        // Remembered before the reload, and kept by hide(), so that onInfo recognises the same
        // contest and slows down.
        endedWithoutReward_ = rankingEndTimestamp_;
        refresh();
    } else if (const auto* window = dynamic_cast<MobilePopupWindow*>(parent()); !window || !window->isRemoved()) {
        MobileTrophyTreeRewardPopup::replaceCurrentPopup(answer);
    }
}

void MobileTrophyTreeRankingTab::awaitFinalReward(int seconds) {
    // The timer goes first, because an update of the countdown would write to the text field
    // dropped on the next line.
    G::timerMgr->remove(this);
    timeText_ = nullptr;
    timeContainer_->removeAllChildren(true);
    rankingContainer_->removeAllChildren(true);
    const Rectangle view = besideRecords(page_, page_.bottom());
    const Podium emptyPodium(*rankingContainer_, view);
    rankingContainer_->addText("heading", {view.x + 20, view.y + 90, view.width - 40, 60},
                               G::cnt->getLockit(countingText));
    // The server's answer names the seconds to wait. Zero or less asks again immediately, without
    // a timer.
    seconds > 0 ? G::timerMgr->addObject(this, seconds, REPEAT_REQUEST_ID) : requestFinalReward();
}

}  // namespace fern
