#pragma once

#include "buildings/decorations/Decoration.h"
#include "buildings/decorations/Joint.h"

namespace fern {

// Paths, fences, gates, rivers and bridges show the piece that fits their neighbours, also while one of them is dragged
// past the others.
class SequentialDecoration : public Decoration {
public:
    explicit SequentialDecoration(const Value& row) : Decoration(row), joint_(jointOf(row)) {}

    // Of one that the start village has there.
    static std::string previewAnimation(Joint joint, const TileCoords& tile);

    Joint getSequentialType() const { return joint_; }
    const std::string& getSequentialName() const { return animation_; }  // of the piece that it shows
    std::string_view getClassName() const override { return "SequentialDecoration"; }

    // However it comes to another tile, it joins up there and lets go of its old neighbours.
    void setStateFromSaved(int column, int row, const Value& saved) override;
    void onBought(const TileCoords& anchor, const std::string& command) override;
    void onPlacedFromStash(const TileCoords& anchor) override;
    void onMoved(const TileCoords& newAnchor, const TileCoords& oldAnchor) override;
    void onMovedCancelled(const TileCoords& oldAnchor) override;
    void duringMovement(std::optional<Point> offset = {}) override;
    void centerOnScreen() override;
    void removeFromLayer() override;
    void destroy() override;

private:
    Ref<lumencore::Node> getLayer() const override;

    static SequentialDecoration* at(const TileCoords& tile);
    static void updateAround(const TileCoords& tile);
    void follow();
    void moveTo(const std::optional<TileCoords>& tile);
    void updateSequentialStatus();

    const Joint joint_;
    std::optional<TileCoords> tile_;  // where it stands or is held
    std::string animation_;
};

}  // namespace fern
