#pragma once

#include <cstdint>
#include <optional>

#include "platform/run/Clock.h"

namespace fern {

// For a button that pays and stays: the second half of a double tap is no second wish.
class DoubleTapGuard {
public:
    explicit DoubleTapGuard(int milliseconds = 300) : milliseconds_(milliseconds) {}

    bool admitsTap() {
        const std::int64_t now = platform::Clock::now();
        if (lastTap_ && now - *lastTap_ < milliseconds_) return false;
        lastTap_ = now;
        return true;
    }

private:
    const int milliseconds_;
    std::optional<std::int64_t> lastTap_;
};

}  // namespace fern
