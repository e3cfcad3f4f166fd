#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// Texts made of numbered texts.
class LockitUtil {
public:
    // Puts the parameters in place of the markers "%p{...}", in the order in which they stand. Where words depend on
    // the number before them, a text has both forms: "%p{1} %n{field|fields}".
    static std::string getTextWithParameters(std::string_view text, const std::vector<Value>& parameters);
    // The same for the text of this number.
    static std::string getText(int textId, const std::vector<Value>& parameters);

    // A duration in `maxPrecision` of days, hours, minutes and seconds, each followed by a blank: "0 min 45 s ". It
    // begins with the first of which there are any, but never among the last `minPrecision` - 1.
    static std::string getFormattedTimeText(int seconds, bool showDays = true, bool showMissingZeros = false,
                                            int minPrecision = 2, int maxPrecision = 2);
    // The day on the player's calendar.
    static std::string getFormattedDateText(std::int64_t secondsSince1970, bool showMissingZeros = false);

    // Why an item is locked, for a lock {type, value}.
    static std::string getLockText(const Value& lock);
    static std::string getLongLockText(const Value& lock);
};

}  // namespace fern
