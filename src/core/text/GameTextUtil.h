#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Callback.h"

namespace fern {

class RowId;

// Countdowns and durations that read the same in every language, and the names of things.
class GameTextUtil {
public:
    // "00:59:59" one hour before the end: a countdown that shows zeros is over.
    static std::string getTimeLeft(std::int64_t endTime, std::string_view separator = ":");
    static std::string formatTimeLeft(double secondsLeft, std::string_view separator = ":");
    static std::string getFormatedTime(double seconds);  // "02d 05h", "00m 45s"
    static std::string getName(std::string_view table, const RowId& id);
    static std::string getAmountText(std::string_view resource, int amount);  // "1 egg", "2 eggs"
    static std::string getNameFor(std::string_view resource, int amount);     // "Egg", "Eggs"

    // Shows a duration that grows, fast at first.
    static void animateAddingTime(unsigned from, unsigned to, const Callback<const std::string&>& changed,
                                  const Callback<>& finished);
};

}  // namespace fern
