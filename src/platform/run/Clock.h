#pragma once

#include <cstdint>

// The one clock. Frames, tweens, timers and server time read it. Any thread may read it.
namespace fern::platform {

struct CalendarDate {
    int year;
    int month;  // 1 to 12
    int day;
    int hours;
    int minutes;
    int seconds;
};

class Clock {
public:
    // Milliseconds since the process started. Nobody can set it, and it goes on while the device sleeps.
    static std::int64_t now();
    static double preciseNow();  // the same with fractions

    // The device's own clock.
    static std::int64_t millisecondsSince1970();
    static std::int64_t secondsSince1970() { return millisecondsSince1970() / 1000; }
    static CalendarDate localDate(std::int64_t secondsSince1970);
    static CalendarDate utcDate(std::int64_t secondsSince1970);
    // Month 13 is January of the next year, day 0 the last of the month before, and so on.
    static std::int64_t fromUtc(const CalendarDate& date);
    static int minutesBehindUtc();  // UTC minus local time: -120 two hours east of Greenwich

    // From now on time stands still, and moves by `advance` only: for tests and play scripts.
    static void drive();
    static void advance(double milliseconds);
    static bool isDriven();
};

}  // namespace fern::platform
