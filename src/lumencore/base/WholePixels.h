#pragma once

namespace fern::lumencore {

// Cuts toward zero. Nothing on a screen lies further out than the limits.
inline int wholePixels(double position) {
    constexpr int limit = 1'000'000'000;
    if (!(position > -limit)) return -limit;
    return position < limit ? int(position) : limit;
}

}  // namespace fern::lumencore
