/*
 * Searches and rebuilds loosely typed lists and objects. Searches run from front to back and stop
 * at the first match by the equality of `Value`. The functions that build a result fill a new list
 * or object and leave their input as it was, while `listIn` writes to the object it is given.
 */
#include "core/ObjectUtil.h"

#include <algorithm>

namespace fern {

Value ObjectUtil::merge(std::initializer_list<Value> objects) {
    Value merged = Value::object();
    for (const Value& object : objects)
        for (const auto [name, value] : object.members()) merged.set(name, value);
    return merged;
}

// The parameter is a copy, yet `set` reaches the caller's object, because both refer to the same
// members.
Value ObjectUtil::listIn(Value object, std::string_view member) {
    if (!object[member].isList()) object.set(member, Value::list());
    return object[member];
}

int ObjectUtil::getObjectPositionById(const Value& id, const Value& table) {
    const auto rows = table.items();
    const auto place = std::ranges::find_if(rows, [&](const Value& row) { return row["id"] == id; });
    return place == rows.end() ? -1 : int(place - rows.begin());
}

bool ArrayUtil::contains(const Value& list, const Value& item) {
    return std::ranges::find(list.items(), item) != list.items().end();
}

Value ArrayUtil::find(const Value& list, std::string_view member, const Value& wanted) {
    for (const Value& item : list.items())
        if (item[member] == wanted) return item;
    return {};
}

Value ArrayUtil::getUniqueArray(const Value& list) {
    Value unique = Value::list();
    for (const Value& item : list.items())
        if (std::ranges::find(unique.items(), item) == unique.items().end()) unique.push(item);
    return unique;
}

// A count of zero or less adds nothing, as the inner loop then never runs.
Value ArrayUtil::flattenArray(const Value& pairs) {
    Value flat = Value::list();
    for (const Value& pair : pairs.items())
        for (int left = pair[1].toInt(); left > 0; --left) flat.push(pair[0]);
    return flat;
}

}  // namespace fern
