#pragma once

#include <cmath>
#include <limits>

namespace fern {

// Cut toward zero. What does not fit becomes the nearest number that does, and what is no number 0.
template<class T>
T cutTo(double number) {
    if (std::isnan(number)) return 0;
    if (number >= double(std::numeric_limits<T>::max())) return std::numeric_limits<T>::max();
    if (number <= double(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
    return T(number);
}

inline int cutToInt(double number) { return cutTo<int>(number); }

}  // namespace fern
