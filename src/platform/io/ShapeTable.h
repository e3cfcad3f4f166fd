#pragma once

#include <span>
#include <string_view>
#include <unordered_map>

#include "platform/base/Value.h"

namespace fern {

// The shapes of one document that is being read: objects with the same names share theirs.
class ShapeTable {
public:
    // Empty when a name occurs twice.
    Ref<Shape> find(std::span<const std::string_view> names, std::string_view typeName = {});

private:
    std::unordered_map<std::size_t, Ref<Shape>> known_;  // by the hash of names and type
};

}  // namespace fern
