#pragma once

#include <string_view>
#include <vector>

#include "characters/land/SingleExpansion.h"
#include "lumencore/scene/Node.h"

namespace fern {

class Tile;

// Placeholder: buying land, and freeing it from its fog and its enemies.
class Expansions : public Object {
public:
    void initExpansions();
    void loadFromSaved(const Value& boughtExpansions);
    bool isUnlocked(std::string_view) const { return false; }
    bool isBought(std::string_view) const { return false; }
    void expansionBought(std::string_view, const Value&) {}
    void unlockExpansion(std::string_view, const Value&) {}
    void updateExpansionState(std::string_view, const Value&) {}
    Ref<SingleExpansion> getExpansion(std::string_view) const { return {}; }
    Ref<lumencore::Node> getExpansionNode(std::string_view) const { return {}; }
    Ref<SingleExpansion> getExpansionUnderTile(const Tile& tile) const;
    void enableExpansion(std::string_view) {}
    void disableExpansion(std::string_view) {}
    void enableAllExpansions() {}
    void disableAllExpansions() {}
    void destroyAllExpansions() {}

private:
    std::vector<Ref<SingleExpansion>> all_;
};

}  // namespace fern
