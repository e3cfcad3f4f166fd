/*
 * Carries a duration split into units, where hours, minutes and seconds are remainders, not
 * totals.
 */
#pragma once

#include <cstdint>
#include <string>

namespace fern {

struct TimeParts {
    int days;
    int hours;
    int minutes;
    int seconds;
};

std::string twoDigits(std::int64_t number);  // "07", "100"

struct DateTimeUtil {
    static TimeParts formatTime(int seconds);
};

}  // namespace fern
