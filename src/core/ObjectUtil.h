#pragma once

#include <initializer_list>
#include <string_view>

#include "platform/base/Value.h"

// What several parts of the game do with loosely typed data, beyond what `Value` offers.
namespace fern {

struct ObjectUtil {
    // A new object with the members of all of them; of a repeated name the last one counts. Nothing else is copied.
    static Value merge(std::initializer_list<Value> objects);
    // The member itself, to be added to; one that is no list becomes an empty one.
    static Value listIn(Value object, std::string_view member);
    static int getObjectPositionById(const Value& id, const Value& table);  // -1 when there is none
};

struct ArrayUtil {
    static bool contains(const Value& list, const Value& item);
    // The first item whose member of this name has this value, or nothing.
    static Value find(const Value& list, std::string_view member, const Value& wanted);
    // The items without those that equal an earlier one.
    static Value getUniqueArray(const Value& list);
    // Each item as often as it says: of [[a, 2], [b, 0], [c, 1]] comes [a, a, c].
    static Value flattenArray(const Value& pairs);
};

}  // namespace fern
