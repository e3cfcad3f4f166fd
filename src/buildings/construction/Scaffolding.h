#pragma once

#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// What stands in for a building while it rises: bare ground, props, and sets of poles and walls in four stages. The
// attachment points of the building's clip say where: "tile", "propN" and "setN".
class Scaffolding : public Object {
public:
    static constexpr int LAST_STAGE = 3;

    Scaffolding();
    ~Scaffolding() override;

    void build(const lumencore::Clip& buildingClip);
    void addToMap();
    void moveTo(Point place, bool isInHand);       // in the player's hand it floats over the marks of the placement
    void showCollision(bool colliding);            // red where it does not fit
    void showStage(int stage, bool animated);      // from 0; before the first call the sets show nothing
    void surround(lumencore::Node& buildingNode);  // the sets go along with the building, and the rest leaves the map
    void remove();

    std::vector<Point> floorTiles() const;

private:
    class Set;

    void addPiece(lumencore::Node& holder, const lumencore::MetaNode& point, const std::string& clip);

    const Ref<lumencore::Node> scaffoldingFloor_ = make<lumencore::Node>();
    const Ref<lumencore::Node> scaffoldings_ = make<lumencore::Node>();
    std::vector<Ref<Set>> sets_;
    std::vector<Ref<lumencore::Clip>> clips_;  // all clips that can be tinted
    bool colliding_ = false;
};

}  // namespace fern
