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
#include "gui/windows/RewardPicture.h"
#include "link/ClientToServer.h"
#include "progress/daily/CollectionSlot.h"

namespace fern {

namespace {

constexpr int titleText = 6048;
constexpr int aheadText = 6049;
constexpr int brokenText = 6050;
constexpr int dayText = 6051;
constexpr int resetText = 6052;
constexpr int restoreText = 6053;
constexpr int todayText = 6055;
constexpr int okText = 3412;

constexpr double weekPitch = 116;
constexpr double dayPitch = 167;
constexpr double roomForDays = 976;

}  // namespace

Ref<MobilePopupWindow> MobileDailyRewardsPopup::create(const Value& arguments) {
    return make<MobileDailyRewardsPopup>(arguments[0].toInt());
}

MobileDailyRewardsPopup::MobileDailyRewardsPopup(int skippedDays)
    : progress_(G::playerState["daily_rewards"]),
      collection_(G::cnt->getData(Tables::DAILY_REWARDS, progress_["current_collection"], {}, "order")) {
    constexpr int mostDays = 100'000;
    if (skippedDays > 0) skipped_ = {std::min(skippedDays, mostDays), G::cfg->getPlayerId()};
    if (skipped_.playerId != G::cfg->getPlayerId() || !progress_.isObject()) forgetSkippedDays();

    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown", .closeButton = false});
    if (collection_["reward"].isList()) addWeeks();
    showChain();
    center();
}

// A week's reward is grey until its day has come.
void MobileDailyRewardsPopup::addWeeks() {
    const Value weeks = collection_["weekly_rewards"]["rewards"];
    const int earned = std::max(progress_["current_week"].toInt(), 0) - (currentDay() <= daysOfAWeek() ? 1 : 0);
    double x = -weekPitch * double(weeks.size() + 1) / 2;
    addStretched(*this, "daily_weeks", {x - 80, -166, 160 - 2 * x, 124});
    for (int week = 0; week < int(weeks.size()); ++week, x += weekPitch) {
        const std::string picture = G::cnt->getData(Tables::RESOURCES, weeks[week][0]["type"])["img"].toText();
        GUIAssets::drawImage(*add(make<GUIImage>(), {x, -104, 0.7}),
                             "resources/" + picture + (week < earned ? "" : "_bw"), true);
    }
    addImage("swipe_arrow_right_ipad", {x - 8, -104, 0.8});
    add(make<RewardPicture>(collection_["reward"][0], RewardLook{.amountStyle = {}}), {x + weekPitch - 10, -104});
}

void MobileDailyRewardsPopup::showChain() {
    const Ref<GUIContainer> old = std::exchange(chain_, addGroup());
    if (collection_["reward"].isList()) {
        const Value finalReward = RewardUtil::getRewardData(collection_["reward"][0]);
        chain_->addText("hint_3", {-470, contentTop - 8, 940, 52},
                        G::cnt->getLockit(skipped_.days > 0 ? brokenText : aheadText),
                        {.parameters = {G::cnt->getLockit(finalReward["name_text_id"])}, .vAlign = IText::MIDDLE});
        addDays();
    }
    addButtons();
    disposeChild(old);  // last, so that the pictures which both show stay loaded
}

void MobileDailyRewardsPopup::addDays() {
    const int days = daysOfAWeek() + 1;
    const std::int64_t today = std::int64_t(currentDay()) + skipped_.days;
    const Value weekly = collection_["weekly_rewards"]["rewards"][progress_["current_week"].toInt64() - 1];
    const Ref<GUIContainer> row = chain_->addGroup({0, 98, std::min(1.0, roomForDays / (dayPitch * days))});
    for (int day = 1; day <= days; ++day) {
        using Mark = CollectionSlot::Mark;
        const CollectionSlot::Day card{.reward =
                                           (day == days ? weekly : collection_["daily_rewards"]["rewards"][day - 1])[0],
                                       .label = day == today ? G::cnt->getLockit(todayText)
                                                             : G::cnt->getLockit(dayText) + " " + std::to_string(day),
                                       .mark = day <= currentDay() ? Mark::tick
                                               : day <= today      ? Mark::cross
                                                                   : Mark::none,
                                       .isToday = day == today,
                                       .isGold = day == days};
        row->add(make<CollectionSlot>(card), {dayPitch * (day - (days + 1) / 2.0), 0});
    }
}

void MobileDailyRewardsPopup::addButtons() {
    if (skipped_.days == 0) {
        chain_->addButton("ok", "button_mobile_green_ipad", {0, 290}, G::cnt->getLockit(okText),
                          bind(this, &MobileDailyRewardsPopup::handleClose), {.closesCurrentPopup = true});
        return;
    }
    chain_->addButton("skip", "button_mobile_green_ipad", {-220, 290}, G::cnt->getLockit(resetText),
                      bind(this, &MobileDailyRewardsPopup::reset), {.closesCurrentPopup = true});
    chain_->addButton("buy_premium", "button_gold_ipad", {220, 290, 1.2, 1},
                      G::cnt->getLockit(restoreText) + " " + priceLabel(restoreCost()),
                      bind(this, &MobileDailyRewardsPopup::restore));
}

// Today is not one of the days that have to be bought.
Value MobileDailyRewardsPopup::restoreCost() const {
    return CostUtil::multiplyCost(collection_["day_restore_cost"], skipped_.days - 1);
}

void MobileDailyRewardsPopup::reset() {
    G::c2s->resetDailyRewardsChain();
    continueOn(1);
}

void MobileDailyRewardsPopup::restore() {
    if (skipped_.days == 0) return;
    if (!G::player->checkAndCharge(restoreCost(), {}, "spent_daily_reward", std::to_string(skipped_.days - 1))) return;
    G::c2s->restoreDailyRewardsChain();
    continueOn(Value(std::int64_t(currentDay()) + skipped_.days).toInt());
}

void MobileDailyRewardsPopup::continueOn(int day) {
    progress_.set("current_day", day);
    forgetSkippedDays();
    showChain();
}

}  // namespace fern
