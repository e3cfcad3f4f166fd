/*
 * Splits seconds by integer division and pads single digits; 90061 seconds become 1, 1, 1, 1.
 */
#include "core/text/DateTimeUtil.h"

namespace fern {

std::string twoDigits(std::int64_t number) { return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number); }

TimeParts DateTimeUtil::formatTime(int seconds) {
    return {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

}  // namespace fern
