#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/base/Value.h"

namespace fern {

class EnemiesFormation;
class SingleExpansion;
class Tile;

// All the land around the first village. What the player has bought of it stands in the player state's
// `bought_expansions` as [id, health, full health, time of the last change]; without health it is free.
class Expansions : public Object {
public:
    static constexpr std::string_view BASE_EXPANSION_NAME = "base";  // the first village, which is none of them

    Expansions();
    ~Expansions() override;

    void initExpansions();
    void loadFromSaved(const Value& boughtExpansions);  // for every village that is built
    void destroyAllExpansions();

    // --- What the server says

    void expansionBought(std::string_view id, const Value& data);
    void updateExpansionState(std::string_view id, const Value& data);
    void unlockExpansion(std::string_view id, const Value& tiles);  // each is [[column, row], its saved value]

    // --- Looking up. An id that names no land gives false, or nothing.

    const std::vector<Ref<SingleExpansion>>& all() const { return all_; }
    bool isUnlocked(std::string_view id) const;
    bool isBought(std::string_view id) const;                // guarded or free
    std::vector<std::string> getOwnedExpansionsIds() const;  // the free ones
    Ref<SingleExpansion> getExpansion(std::string_view id) const;
    Ref<lumencore::Node> getExpansionNode(std::string_view id) const;
    Ref<SingleExpansion> getExpansionUnderTile(const Tile& tile) const;

    // --- Whether they take taps

    void enableExpansion(std::string_view id) const;
    void disableExpansion(std::string_view id) const;
    void enableAllExpansions() const;
    void disableAllExpansions() const;

private:
    std::vector<Ref<SingleExpansion>> all_;
};

}  // namespace fern
