/*
 * Shows a fruit tree with its row's symbol and always animation 3, whatever else was saved.
 */
#include "buildings/FruitTree.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

FruitTree::FruitTree(const Value& saved) : StandInKind("c_fruit_tree", saved) { show(look(saved)); }

Look FruitTree::look(const Value& saved) {
    return {G::cnt->getData("c_fruit_tree", saved["id"])["symbol_id"].toText(), "3"};
}

}  // namespace fern
