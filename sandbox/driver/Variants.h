#pragma once

#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern::sandbox {

// Sound data with one thing wrong in it.
struct Variant {
    std::vector<Value> path;  // names and indexes
    std::string_view wrong;   // "missing", or the name of what stands there instead
    Value replacement;

    // For the whole and for everything in it. Of items that differ only in their numbers the first stands for all.
    static std::vector<Variant> allOf(const Value& sound);

    Value appliedTo(const Value& data) const;  // shares with it what stays the same
    std::string describe() const;
    // The way to the first item of a list on its path. Variants of different parts can be applied together.
    std::string part() const;
    Value partOf(const Value& data) const;
};

}  // namespace fern::sandbox
