#include "buildings/plants/FruitTree.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

FruitTree::FruitTree(const Value& saved) : StandInKind(Tables::FRUIT_TREE, saved) { show(look(saved)); }

Look FruitTree::look(const Value& saved) {
    return {G::cnt->getData(Tables::FRUIT_TREE, saved["id"])["symbol_id"].toText(), "3"};
}

}  // namespace fern
