#include "characters/land/Expansions.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "world/map/Tile.h"

namespace fern {

void Expansions::initExpansions() {
    all_.clear();
    const Value rows = G::cnt->getTable(Tables::EXPANSIONS);
    for (const Value& row : rows.items())
        if (row["id"] != "base") all_.push_back(make<SingleExpansion>(row));
}

void Expansions::loadFromSaved(const Value&) {
    for (const Ref<SingleExpansion>& expansion : all_) expansion->show();
}

Ref<SingleExpansion> Expansions::getExpansionUnderTile(const Tile& tile) const {
    for (const Ref<SingleExpansion>& expansion : all_)
        if (expansion->hasTileBelongToExpansion(tile.coords.column, tile.coords.row)) return expansion;
    return {};
}

}  // namespace fern
