#pragma once

#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"

namespace fern {

class WorldObject;

// The ribbon on poles around a building that waits to be opened. Its far half lies among the effects below the
// building, its near half is drawn with it.
class SiteRibbons {
public:
    void putUp(WorldObject& building, const std::vector<Point>& floorTiles);
    void takeDown(WorldObject& building);

private:
    void addEdge(WorldObject& building, Point from, Point to, bool isBehind);
    lumencore::Node& add(WorldObject& building, const char* clipName, Point place, bool isBehind);

    std::vector<Ref<lumencore::Node>> inFront_, behind_;
};

}  // namespace fern
