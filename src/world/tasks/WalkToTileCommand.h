#pragma once

#include "world/map/Tile.h"
#include "world/tasks/AsyncCommand.h"

namespace fern {

// A walk. Without a path the worker looks for one when it sets out.
class WalkToTileCommand : public AsyncCommand {
public:
    explicit WalkToTileCommand(const Ref<Tile>& tile) : targetTile(tile) {}

    const Ref<Tile> targetTile;

    void setPath(const Hero::Path& path) { path_ = path; }

    void execute() override;
    void cancel() override;

private:
    void onArrived();

    std::optional<Hero::Path> path_;
};

}  // namespace fern
