/*
 * Shows the chain of daily rewards and lets the player settle missed days. The weeks and the
 * scenery are drawn once, while the day cards and buttons live in one group that is replaced after
 * a choice. Missed days are kept in a record shared by all windows of this class, so the question
 * survives closing the window. Resetting and restoring both tell the server, then write the new
 * day to the progress, clear the record and redraw.
 */
#include "progress/daily/MobileDailyRewardsPopup.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/RewardPicture.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
#include "progress/daily/CollectionSlot.h"

namespace fern {

namespace {

constexpr int titleText = 6048;
constexpr int finalRewardText = 6049;
constexpr int missedDayText = 6050;
constexpr int dayText = 6051;
constexpr int resetText = 6052;
constexpr int restoreText = 6053;
constexpr int todayText = 6055;
constexpr int okText = 3412;

constexpr double viewHeight = 244;
constexpr double dayGap = 9;

std::string labelOf(std::int64_t day, std::int64_t today) {
    return day == today ? G::cnt->getLockit(todayText) : G::cnt->getLockit(dayText) + " " + std::to_string(day);
}

}  // namespace

Ref<MobilePopupWindow> MobileDailyRewardsPopup::create(const Value& arguments) {
    return make<MobileDailyRewardsPopup>(arguments[0].toInt());
}

// progress_ must stay declared before collection_ in the class: members are initialized in that
// order, and the collection is looked up by the current_collection of the progress.
MobileDailyRewardsPopup::MobileDailyRewardsPopup(int skippedDays)
    : progress_(G::playerState["daily_rewards"]),
      collection_(G::cnt->getData(Tables::DAILY_REWARDS, progress_["current_collection"], {}, "order")) {
    constexpr int mostDays = 100'000;
    // Only a positive count replaces the record. A window opened with zero leaves an earlier
    // record in place, so the player is asked again. The cap bounds the day sums and the price
    // derived from the count.
    if (skippedDays > 0) skipped_ = {std::min(skippedDays, mostDays), G::cfg->getPlayerId()};
    // A record made for another player must not be charged to this one, and without progress there
    // is no chain to mend.
    if (skipped_.playerId != G::cfg->getPlayerId() || !progress_.isObject()) forgetSkippedDays();

    addBoardFrame(*this, {.title = titleText, .closeButton = false});
    addMeadow(*this, 216);
    // Without a list of final rewards, showChain leaves out the day cards as well, and only the
    // buttons remain.
    if (collection_["reward"].isList()) addWeeks();
    showChain();
    keepCentered();
}

// The weeks are steps on the way to the big present. Their rewards are grey until their day has come.
void MobileDailyRewardsPopup::addWeeks() {
    const Rectangle page = getPage(*this), view{page.x, page.y, page.width, viewHeight};
    const Value weeks = collection_["weekly_rewards"]["rewards"];
    // Weeks count from 1, and the current one is earned only when its last day, the one after the
    // daily rewards, is reached. With six daily rewards, week 3 on day 4 gives 3 - 1 = 2 coloured
    // pictures, and on day 7 it gives 3. Week 0 gives -1 or 0, so all stay grey.
    const int earned = std::max(progress_["current_week"].toInt(), 0) - (currentDay() <= daysOfAWeek() ? 1 : 0);

    addStretched(*this, "view_day", view);
    const Point hamlet{view.center().x, horizonOf(view)};  // right of the title
    addImage("cloud_1_white", {hamlet.x + 4, hamlet.y - 58, 0.64});
    addThing(*this, "cottage_red", {hamlet.x + 24, hamlet.y + 31}, 0.62);
    addThing(*this, "birch", {hamlet.x - 38, hamlet.y + 30}, 0.79);
    addThing(*this, "spruce", {hamlet.x + 94, hamlet.y + 28}, 0.86);
    const Value finalReward = RewardUtil::getRewardData(collection_["reward"][0]);
    const TextParameters name{G::cnt->getLockit(finalReward["name_text_id"])};
    const double wordsWidth = page.width / 2 - 100;
    addText("heading_small", {view.x + 24, view.y + 14, wordsWidth, 36}, G::cnt->getLockit(finalRewardText),
            {.parameters = name, .hAlign = IText::LEFT, .multiline = false});
    addText("ink_small", {view.x + 24, view.y + 54, wordsWidth, 60}, G::cnt->getLockit(missedDayText),
            {.parameters = name, .hAlign = IText::LEFT});

    const Rectangle way{view.x + 3, view.y + 154, view.width - 203, 88};
    addStretched(*this, "daily_way", way);
    for (int week = 0; week < int(weeks.size()); ++week) {
        const std::string picture = G::cnt->getData(Tables::RESOURCES, weeks[week][0]["type"])["img"].toText();
        // The middle of this week's equal share of the way. With four weeks the shares are 0.125,
        // 0.375, 0.625 and 0.875, so the stones run from about 9% to 66% of the way's width, each
        // a little lower than the last.
        const double share = (week + 0.5) / double(weeks.size());
        const Point foot{way.x + 0.75 * way.width * share, way.y + 50 + 18 * share};
        addImage("step_stone", foot);
        GUIAssets::drawImage(*add(make<GUIImage>(), {foot.x, foot.y - 34, 0.66}),
                             "resources/" + picture + (week < earned ? "" : "_bw"), true);
    }
    addImage("daily_place", {view.right() - 169, view.y + 122});
    add(make<RewardPicture>(collection_["reward"][0], RewardLook{.amountStyle = {}}),
        {view.right() - 162, view.y + 118, 1.9});
    addThing(*this, "tulips", {view.right() - 262, view.bottom() + 9}, 0.8);
    addThing(*this, "flower_bed", {view.right() - 56, view.bottom() + 9}, 0.8);
}

void MobileDailyRewardsPopup::showChain() {
    // The new group is in chain_ before addDays and addButtons run, as both add to it. On the
    // first call old is null.
    const Ref<GUIContainer> old = std::exchange(chain_, addGroup());
    if (collection_["reward"].isList()) addDays();
    addButtons();
    disposeChild(old);  // last, so that the pictures which both show stay loaded
}

void MobileDailyRewardsPopup::addDays() {
    const int days = daysOfAWeek() + 1;
    // The current day is the last one credited, and the skipped count leads from there to today.
    // With current day 3 and 2 skipped, today is 5: days 1 to 3 get ticks, 4 and 5 crosses, later
    // ones nothing. With none skipped, today is day 3 itself, ticked. The sum is made in 64 bits
    // so that it can't overflow.
    const std::int64_t today = std::int64_t(currentDay()) + skipped_.days;
    // Weeks count from 1, list entries from 0. This reward goes on the extra gold card that ends
    // the row.
    const Value weekly = collection_["weekly_rewards"]["rewards"][progress_["current_week"].toInt64() - 1];
    const Rectangle page = getPage(*this);
    // The gaps lie between the cards only, so seven cards share the page width less six gaps.
    const double width = (page.width - dayGap * (days - 1)) / days;
    const double middle = page.y + viewHeight + 14 + CollectionSlot::height / 2;
    for (int day = 1; day <= days; ++day) {
        using Mark = CollectionSlot::Mark;
        const CollectionSlot::Day card{.reward =
                                           (day == days ? weekly : collection_["daily_rewards"]["rewards"][day - 1])[0],
                                       .label = labelOf(day, today),
                                       .mark = day <= currentDay() ? Mark::tick
                                               : day <= today      ? Mark::cross
                                                                   : Mark::none,
                                       .isToday = day == today,
                                       .isGold = day == days};
        chain_->add(make<CollectionSlot>(card, width), {page.x + width / 2 + (width + dayGap) * (day - 1), middle});
    }
}

void MobileDailyRewardsPopup::addButtons() {
    // Nothing missed, so a single button to close. Otherwise the player chooses between starting
    // again and paying.
    if (skipped_.days == 0) {
        chain_->addButton("ok", "button_mobile_green_ipad", buttonPlace({-140, 268, 280, 76}),
                          G::cnt->getLockit(okText), bind(this, &MobileDailyRewardsPopup::handleClose),
                          {.closesCurrentPopup = true});
        return;
    }
    chain_->addButton("skip", "button_mobile_red_ipad", buttonPlace({-390, 268, 340, 76}), G::cnt->getLockit(resetText),
                      bind(this, &MobileDailyRewardsPopup::reset), {.closesCurrentPopup = true});
    // Unlike the others, this button does not ask to close the popup: the charge may be refused,
    // and after a payment the mended chain is shown.
    chain_->addButton("buy_premium", "button_violet_ipad", buttonPlace({10, 268, 380, 76}),
                      G::cnt->getLockit(restoreText) + " " + priceLabel(restoreCost()),
                      bind(this, &MobileDailyRewardsPopup::restore));
}

// Today is not one of the days that have to be bought.
Value MobileDailyRewardsPopup::restoreCost() const {
    // A skipped count of 3 leads from day 3 to day 6, so days 4 and 5 are paid for: the restore
    // cost times 2.
    return CostUtil::multiplyCost(collection_["day_restore_cost"], skipped_.days - 1);
}

void MobileDailyRewardsPopup::reset() {
    G::c2s->resetDailyRewardsChain();
    continueOn(1);
}

void MobileDailyRewardsPopup::restore() {
    // A further tap after the choice finds the record cleared; going on would work out a price for
    // -1 days.
    if (skipped_.days == 0) return;
    // If the charge is refused, the record and the chain stay as they are, and the player can
    // still choose.
    if (!G::player->checkAndCharge(restoreCost(), {}, "spent_daily_reward", std::to_string(skipped_.days - 1))) return;
    G::c2s->restoreDailyRewardsChain();
    // The new day is worked out before the call, because continueOn clears the skipped count it
    // depends on.
    continueOn(cutToInt(std::int64_t(currentDay()) + skipped_.days));
}

// showChain reads both the current day and the record, so both are changed first. With the count
// back at zero, the given day becomes today, gets its tick, and the closing button returns.
void MobileDailyRewardsPopup::continueOn(int day) {
    progress_.set("current_day", day);
    forgetSkippedDays();
    showChain();
}

}  // namespace fern
