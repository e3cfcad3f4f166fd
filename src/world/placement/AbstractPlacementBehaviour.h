#pragma once

#include <vector>

#include "core/PerGame.h"
#include "lumencore/scene/Node.h"
#include "world/map/TileCoords.h"

namespace fern::platform {
class TouchEvent;
}

namespace fern {

class CollisionTiles;
class GUIFloatingText;
class WorldObject;

// Leads one object from being lifted, bought or taken from the stash until it lands or the player gives up. Hand a new
// one to `WorldObject::startMove`.
//
// There is one at a time, and the class keeps it alive. It ends with the next one, with any change of the game mode,
// and with its object.
class AbstractPlacementBehaviour : public Object {
public:
    inline static std::vector<Ref<lumencore::Node>>& objectLayers =
        perGame<std::vector<Ref<lumencore::Node>>>();  // not touched while something is being placed
    inline static bool& locked = perGame(false);       // the object stays where it is
    static void lock();                                // until the next placement begins
    static Ref<WorldObject> inHand();                  // what has not found its place yet, dragged or not

    virtual void setPlaceable(const Ref<WorldObject>& placeable);
    void onClick();                                    // the player accepts: it lands where it is, if it fits there
    static void refuse(const WorldObject& placeable);  // says that it cannot stand where it is

protected:
    AbstractPlacementBehaviour();
    ~AbstractPlacementBehaviour() override;
    void created() override;

    virtual void place(WorldObject& placeable, const TileCoords& coords) = 0;
    virtual void undo(WorldObject& placeable) = 0;  // it has not landed, whatever ended the placement
    void cleanup();

private:
    void update();
    void onStageTap(platform::TouchEvent& tap);

    static Ref<AbstractPlacementBehaviour>& current_;
    inline static WeakRef<GUIFloatingText>& refusal_ = perGame(WeakRef<GUIFloatingText>());  // goes when it fits

    Ref<WorldObject> placeable_;
    const Ref<CollisionTiles> markers_;
    bool isLanding_ = false;
};

}  // namespace fern
