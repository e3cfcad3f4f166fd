#pragma once

#include <string>

#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

// The requests that put something new on the map.
struct BuyPlacementTypes {
    static constexpr const char* BUILDING = "place_building";
    static constexpr const char* DECORATION = "place_decoration";
    static constexpr const char* FRUIT_TREE = "plant_tree";
    static constexpr const char* CROPFIELD = "plant_crop";
    static constexpr const char* PREMIUM = "place_from_stash";  // also for what was bought at the store
};

// Places what the player buys. It is paid when it lands.
class BuyPlacement : public AbstractPlacementBehaviour {
public:
    explicit BuyPlacement(std::string command) : command_(std::move(command)) {}

    void setPlaceable(const Ref<WorldObject>& placeable) override;

private:
    void place(WorldObject& placeable, const TileCoords& coords) override;
    void undo(WorldObject& placeable) override;

    const std::string command_;
    Value shownPrice_;
};

}  // namespace fern
