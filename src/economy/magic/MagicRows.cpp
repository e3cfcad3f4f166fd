/*
 * Sorts a table by target type once, then answers from that index.
 */
#include "economy/magic/MagicRows.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"

namespace fern {

MagicRows::MagicRows(std::string_view table, const char* mixedTypesError) : mixedTypesError_(mixedTypesError) {
    const Value rows = G::cnt->getTable(table);
    for (const Value& row : rows.items()) byType_[row["target_type"].toText()].push_back(row);
}

std::span<const Value> MagicRows::forTypeOf(const Targets& targets) const {
    if (targets.empty()) return {};
    const std::string type = targets.front()->getType();
    for (const Ref<IInteractable>& target : targets)
        if (target->getType() != type) throw Error(mixedTypesError_);
    const auto rows = byType_.find(type);
    if (rows == byType_.end()) return {};
    // The span points into `byType_`, so it must not outlive this object. The map is filled only
    // in the constructor, which keeps the span steady until then.
    return rows->second;
}

bool MagicRows::aimsAt(const Value& row, const Targets& targets) {
    const Value& ids = row["target_ids"];
    // Every target must be named: with ids "a" and "b", targets "a" and "c" fail.
    return ids.size() == 0 || std::ranges::all_of(targets, [&](const Ref<IInteractable>& target) {
               return ArrayUtil::contains(ids, target->getId());
           });
}

}  // namespace fern
