#pragma once

#include "quests/tutorial/TutorialStep.h"
#include "world/map/Tile.h"
#include "world/placement/CollisionTiles.h"

namespace fern {

class WorldObject;

// Marks a plot, and waits until what is being placed stands on it: [object id, first column, first row, columns and
// rows from there to its anchor].
class TileStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    void onReleased() override;
    std::optional<Rectangle> getBlendRect() override { return plot_; }
    bool blendBlockTap() const override { return false; }  // the object is dragged beneath the veil

    static Value maskOf(const Value& objectId);
    void showMarker();
    void onTap(platform::TouchEvent& tap);
    bool moveToPlot(WorldObject& moved, Point place);  // if the place is near enough
    static void showRibbon(bool visible);

    Ref<Tile> targetTile_;
    Rectangle plot_;
    const Ref<lumencore::Node> markerPoint_ = make<lumencore::Node>();
    const Ref<CollisionTiles> marker_ = make<CollisionTiles>();
    Ref<lumencore::Clip> objectClip_;
};

}  // namespace fern
