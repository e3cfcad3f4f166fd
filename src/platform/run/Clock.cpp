#include "platform/run/Clock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace fern::platform {

namespace {

// The library's steady clock stands still while the device sleeps.
double sinceBoot() {
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6;
}

const double processStart = sinceBoot();

// Driven time, in microseconds since the process started; below 0 while real time runs.
std::atomic<std::int64_t> drivenMicroseconds{-1};
std::atomic<std::int64_t> wallOffset{0};  // device time at the process's start, while time is driven

std::int64_t wallMilliseconds() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

double realNow() { return sinceBoot() - processStart; }

CalendarDate fromParts(const std::tm& parts) {
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec};
}

std::int64_t floorDivide(std::int64_t a, std::int64_t b) { return a / b - (a % b < 0); }

// Days from 1 January 1970 to the first day of a month. Years begin in March here, so that leap days come last.
std::int64_t daysBeforeMonth(std::int64_t year, int month) {
    year -= month <= 2;
    const std::int64_t era = floorDivide(year, 400);
    const std::int64_t yearOfEra = year - era * 400;
    const std::int64_t dayOfYear = (153 * (month + (month > 2 ? -3 : 9)) + 2) / 5;
    return era * 146097 + yearOfEra * 365 + yearOfEra / 4 - yearOfEra / 100 + dayOfYear - 719468;
}

}  // namespace

double Clock::preciseNow() {
    const std::int64_t driven = drivenMicroseconds;
    return driven < 0 ? realNow() : double(driven) / 1000;
}

std::int64_t Clock::now() { return std::int64_t(preciseNow()); }

std::int64_t Clock::millisecondsSince1970() { return isDriven() ? wallOffset + now() : wallMilliseconds(); }

CalendarDate Clock::localDate(std::int64_t secondsSince1970) {
    const std::time_t time = secondsSince1970;
    std::tm parts{};
    localtime_r(&time, &parts);
    return fromParts(parts);
}

CalendarDate Clock::utcDate(std::int64_t secondsSince1970) {
    const std::time_t time = secondsSince1970;
    std::tm parts{};
    gmtime_r(&time, &parts);
    return fromParts(parts);
}

std::int64_t Clock::fromUtc(const CalendarDate& date) {
    const std::int64_t months = std::int64_t(date.year) * 12 + date.month - 1;
    const std::int64_t year = floorDivide(months, 12);
    const std::int64_t days = daysBeforeMonth(year, int(months - year * 12) + 1) + date.day - 1;
    return ((days * 24 + date.hours) * 60 + date.minutes) * 60 + date.seconds;
}

int Clock::minutesBehindUtc() {
    const std::int64_t now = secondsSince1970();
    return int((now - fromUtc(localDate(now))) / 60);
}

void Clock::drive() {
    if (isDriven()) return;
    // From a whole millisecond, so that frames fall on the same ones in every run.
    const auto now = std::int64_t(realNow()) + 1;
    wallOffset = wallMilliseconds() - now;
    drivenMicroseconds = now * 1000;
}

void Clock::advance(double milliseconds) {
    drive();
    if (milliseconds > 0) drivenMicroseconds += std::int64_t(milliseconds * 1000 + 0.5);
}

bool Clock::isDriven() { return drivenMicroseconds >= 0; }

}  // namespace fern::platform
