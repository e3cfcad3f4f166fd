/*
 * Turns durations, amounts and resource names into display text. Durations are clamped to a
 * non-negative int, split by DateTimeUtil and padded. An amount uses the resource's own amount
 * text if it has one, and a name that agrees with an amount is cut back out of that text. The
 * growing duration is worked out in full at the start, with one delayed call for each value shown.
 */
#include "core/text/GameTextUtil.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/text/DateTimeUtil.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "platform/base/Utf.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

constexpr double secondsBetweenSteps = 0.1;

// Clamping comes before the cast because converting a double outside the range of int is
// undefined, and a negative duration would split into negative parts.
int wholeSeconds(double seconds) { return int(std::clamp(seconds, 0.0, double(std::numeric_limits<int>::max()))); }

// Steps that lead from one duration to the other, the largest first.
std::vector<std::int64_t> countUpSteps(std::int64_t from, std::int64_t to) {
    // The smallest step depends on the target: an hour from one day up, a minute from one hour up,
    // otherwise a second.
    const std::int64_t base = to >= 86400 ? 3600 : to >= 3600 ? 60 : 1;
    std::vector<std::int64_t> steps;
    for (std::int64_t left = to - from, growth = 2; left > 0; growth *= 2) {
        // Steps are the base plus 0, 2, 6, 14 and so on, the last cut to what is left. From 0 to
        // 20 they are 1, 3, 7, 9, returned as 9, 7, 3, 1.
        const std::int64_t step = std::min(base + growth - 2, left);
        left -= step;
        // A last remainder smaller than the step before it is merged into that step, or the
        // reversed list would not start with the largest.
        if (!steps.empty() && step < steps.back())
            steps.back() += step;
        else
            steps.push_back(step);
    }
    std::ranges::reverse(steps);
    return steps;
}

}  // namespace

std::string GameTextUtil::getTimeLeft(std::int64_t endTime, std::string_view separator) {
    return formatTimeLeft(double(endTime - G::timeMgr->getCurrentTime()), separator);
}

std::string GameTextUtil::formatTimeLeft(double secondsLeft, std::string_view separator) {
    const TimeParts time = DateTimeUtil::formatTime(wholeSeconds(secondsLeft - 1));
    // Days are folded into the hours, so two full days left read "47:59:59".
    return (twoDigits(time.days * 24 + time.hours) + std::string(separator) + twoDigits(time.minutes))
        .append(separator)
        .append(twoDigits(time.seconds));
}

std::string GameTextUtil::getFormatedTime(double seconds) {
    const TimeParts time = DateTimeUtil::formatTime(wholeSeconds(seconds));
    if (time.days > 0) return twoDigits(time.days) + "d " + twoDigits(time.hours) + "h";
    if (time.hours > 0) return twoDigits(time.hours) + "h " + twoDigits(time.minutes) + "m";
    return twoDigits(time.minutes) + "m " + twoDigits(time.seconds) + "s";
}

std::string GameTextUtil::getName(std::string_view table, const RowId& id) {
    return G::cnt->getLockit(G::cnt->getData(table, id)["name_text_id"]);
}

std::string GameTextUtil::getAmountText(std::string_view resource, int amount) {
    const Value row = G::cnt->getData(Tables::RESOURCES, resource, {"amount_text_id"});
    if (const Value& text = row["amount_text_id"]; !text.isMissing())
        return LockitUtil::getText(text.toInt(), {amount});
    return std::to_string(amount) + " " + G::cnt->getLockit(row["name_text_id"]);
}

std::string GameTextUtil::getNameFor(std::string_view resource, int amount) {
    const std::string text = getAmountText(resource, amount), number = std::to_string(amount) + " ";
    // Only a text that begins with the number and a blank can be cut; for others the plain name
    // has to do.
    if (!text.starts_with(number)) return getName(Tables::RESOURCES, resource);
    const std::string name = text.substr(number.size());
    return toUpper(utf16Slice(name, 0, 1)) + utf16Slice(name, 1);
}

void GameTextUtil::animateAddingTime(unsigned from, unsigned to, const Callback<const std::string&>& changed,
                                     const Callback<>& finished) {
    const std::vector<std::int64_t> steps = countUpSteps(from, to);
    // The walk stops two steps short, and each text is the value before its step: from 0 to 20,
    // the values 0 and 9 are shown. With two steps or fewer only `finished` is called, after 0.1
    // seconds.
    const std::size_t shown = steps.size() > 2 ? steps.size() - 2 : 0;
    std::int64_t value = from;
    for (std::size_t i = 0; i < shown; ++i) {
        const std::string text = getFormatedTime(double(value));
        platform::Tween::delayedCall(secondsBetweenSteps * double(i + 1), unowned([changed, text] { changed(text); }));
        value += steps[i];
    }
    platform::Tween::delayedCall(secondsBetweenSteps * double(std::max<std::size_t>(shown, 1)), finished);
}

}  // namespace fern
