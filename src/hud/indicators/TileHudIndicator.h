#pragma once

#include "hud/indicators/BaseHudIndicator.h"
#include "world/map/Tile.h"

namespace fern {

// The sign on a tile where a friend has helped.
class TileHudIndicator : public BaseHudIndicator {
public:
    explicit TileHudIndicator(const Ref<Tile>& tile) : tile_(tile) {}

    Point getPosition() const override;
    std::string getFriendActionIndicatorId() const override;
    void destroy() override;

private:
    void addToLayer() override;

    Ref<Tile> tile_;
};

}  // namespace fern
