/*
 * Adds up resource flows by type and source and, on every fifth tick of the timer, sends one
 * record for each sum: +30 and -10 of one pair become a single gain of 20.
 */
#include "core/analytics/StatisticManager.h"

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "core/time/TimeManager.h"

namespace fern {

namespace {
constexpr int ticksBetweenReports = 5;
}

StatisticManager::StatisticManager() : countdown_(ticksBetweenReports) {
    G::timeMgr->timer.add(bind(this, &StatisticManager::onTick));
}

void StatisticManager::addResourceStatistic(std::string_view type, std::string_view source, int amount) {
    sums_[{std::string(type), std::string(source)}] += amount;
}

void StatisticManager::onTick() {
    if (--countdown_ > 0) return;

    countdown_ = ticksBetweenReports;
    // The sums are swapped out before sending, so an amount added meanwhile counts for the next
    // report.
    for (const auto& [flow, amount] : std::exchange(sums_, {}))
        ResourceStatistic(flow.first, flow.second, amount).dispatchStatistic();
}

}  // namespace fern
