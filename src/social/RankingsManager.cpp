#include "social/RankingsManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

Value RankingsManager::getRewardsForPlaces(std::string_view rankingId, int firstPlace, int count) const {
    std::vector<Value> found;
    const Value rows = G::cnt->getTable(Tables::RANKING_REWARDS);
    for (const Value& row : rows.items())
        if (row["ranking_id"] == rankingId && row["start_place"].toInt() >= firstPlace &&
            row["end_place"].toInt64() - firstPlace < count)
            found.push_back(row);
    std::ranges::stable_sort(found, {}, [](const Value& row) { return row["start_place"].toInt(); });
    return Value::list(std::move(found));
}

}  // namespace fern
