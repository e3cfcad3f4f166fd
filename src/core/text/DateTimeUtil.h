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
    // The two largest units that matter, in the text of the larger one.
    static std::string getFormatedTimeInfo(int daysTextId, int hoursTextId, int minutesTextId, const TimeParts& time);
};

}  // namespace fern
