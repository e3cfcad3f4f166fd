#pragma once

#include <cstddef>
#include <cstdint>

namespace fern {

// The one source of chance. Tests and play scripts seed it, so that they always see the same.
struct Chance {
    static double next();  // 0 up to, but never, 1
    static double between(double low, double high) { return low + next() * (high - low); }
    static std::size_t below(std::size_t count) { return std::size_t(next() * double(count)); }  // a place in a list
    static void seed(std::uint64_t seed);
};

}  // namespace fern
