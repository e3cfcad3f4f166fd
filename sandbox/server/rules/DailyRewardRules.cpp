#include <algorithm>

#include "platform/base/Numbers.h"
#include "sandbox/server/features/Tutorial.h"
#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

// Daily rewards: a chain of days that breaks when one is missed. The day after the last of a week pays for the
// week, and after the last week the next collection begins. A finished week cannot break any more.

constexpr std::string_view dayOfQuestion = "daily_question_day";

// Whether to buy back missed days may be answered after midnight, and is still about the day of the question.
int today(const Request& request) {
    if (const Value asked = request.player.record[dayOfQuestion]; asked.isNumber()) return asked.toInt();
    return std::max(0, cutToInt((double(request.askedAt) + request.data["timezone"].toReal() * 3600) / 86400));
}

// {current_collection, current_week, current_day}
Value dailyProgress(const Request& request) { return request.player.state()["daily_rewards"]; }

Value dailyCollection(const Request& request) {
    return request.content.row(Tables::DAILY_REWARDS, dailyProgress(request)["current_collection"], "order");
}

int daysOfWeek(const Request& request) { return dailyCollection(request)["daily_rewards"]["len"].toInt() + 1; }

int daysSinceReward(const Request& request) {
    return today(request) - std::clamp(request.player.record["daily_reward_day"].toInt(), 0, today(request));
}

// The days of the week that have passed without a reward, today among them: 1 or less when the chain holds.
int skippedDays(const Request& request) {
    const int day = dailyProgress(request)["current_day"].toInt();
    return day == 0 ? 0 : std::min(daysSinceReward(request), daysOfWeek(request) - day);
}

void payDay(Request& request, int day) {
    const Value collection = dailyCollection(request), weeks = collection["weekly_rewards"]["rewards"];
    const int week = dailyProgress(request)["current_week"].toInt();
    if (day < daysOfWeek(request))
        return request.drop(collection["daily_rewards"]["rewards"][std::int64_t(day) - 1], "daily_reward");
    request.drop(weeks[std::int64_t(week) - 1], "daily_reward");
    if (week == int(weeks.size())) request.drop(collection["reward"], "daily_reward");
}

void payToday(Request& request) {
    request.player.record.set("daily_reward_day", today(request));
    request.player.record.erase(dayOfQuestion);
    payDay(request, dailyProgress(request)["current_day"].toInt());
}

void beginNextDay(Request& request) {
    const Value collection = dailyCollection(request);
    Value progress = dailyProgress(request);
    const int day = progress["current_day"].toInt(), week = progress["current_week"].toInt();
    if (day < daysOfWeek(request)) return progress.set("current_day", day + 1);

    progress.set("current_day", 1);
    if (week < int(collection["weekly_rewards"]["rewards"].size())) return progress.set("current_week", week + 1);

    progress.set("current_week", 1);
    const auto next = std::int64_t(progress["current_collection"].toInt()) + 1;
    progress.set("current_collection",
                 request.content.row(Tables::DAILY_REWARDS, next, "order").isNothing() ? 1 : next);
}

void requestDailyReward(Request& request) {
    Value& record = request.player.record;
    record.erase(dayOfQuestion);
    const bool isFirst = !record.has("daily_reward_day");
    if ((isFirst && record["had_daily_reward"].isTrue()) || isInTutorial(request.player))
        return record.set("daily_reward_day", today(request));
    if (daysSinceReward(request) < 1) return;
    if (const int days = skippedDays(request); days > 1) {
        record.set(dayOfQuestion, today(request));
        return request.say("daily_reward_chain_broken", {{"skipped_days", days}});
    }
    beginNextDay(request);
    request.say("give_daily_reward", {{"daily_reward_info", dailyProgress(request)}});
    payToday(request);
}

void resetChain(Request& request) {
    if (skippedDays(request) <= 1) return;
    dailyProgress(request).set("current_day", 1);
    payToday(request);
}

// Today is not one of the days that have to be bought.
void restoreChain(Request& request) {
    const int days = skippedDays(request);
    if (days <= 1) return;
    Value progress = dailyProgress(request);
    const int lastPaid = progress["current_day"].toInt();
    request.player.charge(dailyCollection(request)["day_restore_cost"], days - 1);
    for (int day = lastPaid + 1; day < lastPaid + days; ++day) payDay(request, day);
    progress.set("current_day", lastPaid + days);
    payToday(request);
}

}  // namespace

extern const Rules dailyRewardRules = {
    {"daily_rewards", "request_daily_rewards", requestDailyReward},
    {"daily_rewards", "reset_chain", resetChain},
    {"daily_rewards", "restore_chain", restoreChain},
};

}  // namespace fern::sandbox
