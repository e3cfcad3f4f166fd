#include "core/text/DateTimeUtil.h"

#include "core/text/LockitUtil.h"

namespace fern {

std::string twoDigits(std::int64_t number) { return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number); }

TimeParts DateTimeUtil::formatTime(int seconds) {
    return {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

std::string DateTimeUtil::getFormatedTimeInfo(int daysTextId, int hoursTextId, int minutesTextId,
                                              const TimeParts& time) {
    const auto text = [](int textId, int larger, int smaller) {
        return LockitUtil::getText(textId, {larger, smaller});
    };
    if (time.days != 0) return text(daysTextId, time.days, time.hours);
    if (time.hours != 0) return text(hoursTextId, time.hours, time.minutes);
    return text(minutesTextId, time.minutes, time.seconds);
}

}  // namespace fern
