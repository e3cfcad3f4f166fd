#include "core/text/LockitUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/text/DateTimeUtil.h"
#include "platform/base/Utf.h"
#include "platform/run/Clock.h"
#include "social/Friends.h"

namespace fern {

namespace {

constexpr int needsBuildingText = 240;
constexpr int needsLevelText = 1979;
constexpr int needsLevelLongText = 6294;
constexpr int needsNeighboursText = 1977;
constexpr int needsQuestText = 2014;
constexpr int daysText = 6729;
constexpr int hoursText = 6730;
constexpr int minutesText = 6727;
constexpr int secondsText = 6728;
constexpr int dateText = 7080;

constexpr std::string_view markerStart = "%p{";

// The length of the marker at the start of the text; 0 when there is none.
std::size_t markerLength(std::string_view text) {
    const std::size_t end = text.find_first_not_of("0123456789", markerStart.size());
    return end != text.npos && end > markerStart.size() && text[end] == '}' ? end + 1 : 0;
}

std::string digits(int number, bool padded) { return padded ? twoDigits(number) : std::to_string(number); }

}  // namespace

std::string LockitUtil::getTextWithParameters(std::string_view text, const std::vector<Value>& parameters) {
    std::string result;
    std::size_t next = 0;
    while (!text.empty()) {
        const std::size_t start = std::min(text.find(markerStart), text.size());
        result += text.substr(0, start);
        text.remove_prefix(start);

        const std::size_t length = text.empty() ? 0 : markerLength(text);
        if (length == 0) {  // the end, or something that only begins like a marker
            result += text.substr(0, 1);
            text.remove_prefix(std::min<std::size_t>(text.size(), 1));
            continue;
        }
        if (next < parameters.size() && !parameters[next].isNothing())
            result += parameters[next].toText();
        else
            result += "!" + std::string(text.substr(0, length));
        ++next;
        text.remove_prefix(length);
    }
    return result;
}

std::string LockitUtil::getText(int textId, const std::vector<Value>& parameters) {
    return getTextWithParameters(G::cnt->getLockit(textId), parameters);
}

std::string LockitUtil::getFormattedTimeText(int seconds, bool showDays, bool showMissingZeros, int minPrecision,
                                             int maxPrecision) {
    const TimeParts time = DateTimeUtil::formatTime(seconds);
    const struct {
        int number;
        int textId;
        bool padded;
    } units[] = {{showDays ? time.days : 0, daysText, false},
                 {time.hours + (showDays ? 0 : time.days * 24), hoursText, true},
                 {time.minutes, minutesText, true},
                 {time.seconds, secondsText, true}};

    int first = 0;
    while (first < 4 - minPrecision && units[first].number == 0) ++first;
    std::string text;
    for (int i = first; i < std::min(first + maxPrecision, 4); ++i)
        text += getText(units[i].textId, {digits(units[i].number, showMissingZeros && units[i].padded)}) + " ";
    return text;
}

std::string LockitUtil::getFormattedDateText(std::int64_t secondsSince1970, bool showMissingZeros) {
    const platform::CalendarDate date = platform::Clock::localDate(secondsSince1970);
    return getText(dateText, {digits(date.day, showMissingZeros), digits(date.month, showMissingZeros), date.year});
}

std::string LockitUtil::getLockText(const Value& lock) {
    const std::string_view type = lock["type"].text();
    const Value& value = lock["value"];
    if (type == "building") {
        const Value building = G::cnt->getData(Tables::BUILDINGS, value);
        return G::cnt->getLockit(needsBuildingText) + "\n" + toUpper(G::cnt->getLockit(building["name_text_id"]));
    }
    if (type == "level") return getText(needsLevelText, {value});
    if (type == "neighbours") return getText(needsNeighboursText, {value.toInt() - Friends::getNeighboursCount()});
    if (type == "quest_done") return G::cnt->getLockit(needsQuestText);
    return {};
}

std::string LockitUtil::getLongLockText(const Value& lock) {
    return lock["type"].text() == "level" ? getText(needsLevelLongText, {lock["value"]}) : getLockText(lock);
}

}  // namespace fern
