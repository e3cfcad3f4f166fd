/*
 * Builds localized texts by filling markers in numbered templates. getTextWithParameters does the
 * work in one scan from left to right, and getText hands it the template for a number. Duration
 * and date texts choose a template and its parameters and go through getText; lock texts do so
 * where a number has to be filled in. Inserted values go straight to the result and are not
 * scanned again, so a marker inside a parameter stays as it is.
 */
#include "core/text/LockitUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/GameEnum.h"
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
constexpr std::string_view formsStart = "%n{";

// The length of the marker at the start of the text; 0 when there is none.
std::size_t markerLength(std::string_view text) {
    // At least one digit and then the closing brace are required. The digits are only checked, not
    // read: parameters are used in the order of the markers, so "%p{2}" standing first takes the
    // first parameter.
    if (!text.starts_with(markerStart)) return 0;
    const std::size_t end = text.find_first_not_of("0123456789", markerStart.size());
    return end != text.npos && end > markerStart.size() && text[end] == '}' ? end + 1 : 0;
}

// The same for "%n{field|fields}".
std::size_t formsLength(std::string_view text) {
    if (!text.starts_with(formsStart)) return 0;
    const std::size_t end = text.find('}');
    // The bar has to stand before the first closing brace; otherwise this is ordinary text.
    return end != text.npos && text.substr(0, end).find('|') != text.npos ? end + 1 : 0;
}

std::string_view formFor(const Value& number, std::string_view forms) {
    const std::size_t divide = forms.find('|');
    // The number is compared as text, so only exactly "1" takes the form before the bar.
    return number.toText() == "1" ? forms.substr(0, divide) : forms.substr(divide + 1);
}

std::string digits(int number, bool padded) { return padded ? twoDigits(number) : std::to_string(number); }

}  // namespace

std::string LockitUtil::getTextWithParameters(std::string_view text, const std::vector<Value>& parameters) {
    std::string result;
    std::size_t next = 0;
    // Reading past the end of the list gives an empty Value, so a text with more markers than
    // parameters does not read out of bounds.
    const auto parameter = [&](std::size_t place) { return place < parameters.size() ? parameters[place] : Value(); };
    while (!text.empty()) {
        const std::size_t start = std::min(text.find('%'), text.size());
        result += text.substr(0, start);
        text.remove_prefix(start);

        std::size_t length = 1;  // of a sign that is none of ours
        if (const std::size_t marker = markerLength(text)) {
            const Value value = parameter(next++);
            // A marker without a value stays visible behind an exclamation mark, as in "!%p{1}".
            result += value.isNothing() ? "!" + std::string(text.substr(0, marker)) : value.toText();
            length = marker;
        } else if (const std::size_t forms = formsLength(text)) {
            const std::size_t opening = formsStart.size();
            // The forms follow the parameter used last and do not use one up. Before the first
            // marker `next` is 0, and the max keeps the index at 0 instead of wrapping around.
            result += formFor(parameter(std::max<std::size_t>(next, 1) - 1), text.substr(opening, forms - opening - 1));
            length = forms;
        } else {
            result += text.substr(0, 1);
        }
        // Once no percent sign is left, the text is already empty here while the length is still
        // 1; removing more than there is would be undefined.
        text.remove_prefix(std::min(length, text.size()));
    }
    return result;
}

std::string LockitUtil::getText(int textId, const std::vector<Value>& parameters) {
    return getTextWithParameters(G::cnt->getLockit(textId), parameters);
}

std::string LockitUtil::getFormattedTimeText(int seconds, bool showDays, bool showMissingZeros, int minPrecision,
                                             int maxPrecision) {
    const TimeParts time = DateTimeUtil::formatTime(seconds);
    // The rows run from the largest unit to the smallest, which the search below relies on. With
    // days hidden, their hours move to the next row: 90000 seconds give 25 hours.
    const struct {
        int number;
        int textId;
        bool padded;
    } units[] = {{showDays ? time.days : 0, daysText, false},
                 {time.hours + (showDays ? 0 : time.days * 24), hoursText, true},
                 {time.minutes, minutesText, true},
                 {time.seconds, secondsText, true}};

    // Leading zeros are skipped, but only up to row 4 - minPrecision. For 45 seconds and a minimum
    // of 2 the search stops at row 2, so 0 minutes are still shown.
    int first = 0;
    while (first < 4 - minPrecision && units[first].number == 0) ++first;
    std::string text;
    // The bound of 4 ends the text at the seconds, even if maxPrecision would allow more units.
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
    if (type == GameEnum::LEVEL) return getText(needsLevelText, {value});
    if (type == GameEnum::NEIGHBOURS)
        return getText(needsNeighboursText, {value.toInt() - Friends::getNeighboursCount()});
    if (type == "quest_done") return G::cnt->getLockit(needsQuestText);
    // A type that is not handled above gives an empty text.
    return {};
}

std::string LockitUtil::getLongLockText(const Value& lock) {
    return lock["type"].text() == "level" ? getText(needsLevelLongText, {lock["value"]}) : getLockText(lock);
}

}  // namespace fern
