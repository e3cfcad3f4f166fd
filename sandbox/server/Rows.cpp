/*
 * Finds and removes list entries by comparing one field or the whole item.
 */
#include "sandbox/server/Rows.h"

#include <algorithm>

namespace fern::sandbox {

Value findRow(const Value& list, std::string_view field, const Value& wanted) {
    for (const Value& row : list.items())
        if (row[field] == wanted) return row;
    return {};
}

// All matches go, not just the first, and from the caller's own list, since copies of a Value
// share one content.
void eraseRow(Value list, std::string_view field, const Value& wanted) {
    if (list.isList()) std::erase_if(list.edit(), [&](const Value& row) { return row[field] == wanted; });
}

bool holds(const Value& list, const Value& item) { return std::ranges::find(list.items(), item) != list.items().end(); }

void eraseItem(Value list, const Value& item) {
    if (list.isList()) std::erase(list.edit(), item);
}

}  // namespace fern::sandbox
