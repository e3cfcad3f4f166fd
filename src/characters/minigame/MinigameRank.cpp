/*
 * Walks the ranks by id and stops at the first that asks for more points: with ranks at 0, 100 and
 * 300, 150 points give the second as current and the third as next.
 */
#include "characters/minigame/MinigameRank.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

MinigameRank::MinigameRank(double points) {
    const Value table = G::cnt->getTable(Tables::MINIGAME_RANKS);
    std::vector<Value> ranks(table.items().begin(), table.items().end());
    std::ranges::stable_sort(ranks, {}, [](const Value& rank) { return rank["id"].toReal(); });
    for (const Value& rank : ranks) {
        next = rank;
        if (current.isObject() && rank["points"].toReal() > points) return;
        current = rank;
    }
}

}  // namespace fern
