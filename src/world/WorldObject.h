#pragma once

#include <optional>

#include "core/machine/DFA.h"
#include "lumencore/clips/Clip.h"
#include "world/IActionObject.h"
#include "world/IInteractable.h"
#include "world/input/EditModeTimeSwitcher.h"
#include "world/IWorldInteractive.h"
#include "world/map/TileCoords.h"
#include "world/path/PathfinderNode.h"

namespace fern {

class TileBoundedIterator;
class WorldObjectActionComponent;

// Everything that stands on the tiles of the map: a row of content with an anchor tile, drawn by a node on one of the
// world's layers. The kinds give it their clip, their state machine and their actions.
//
// A kind also has operations of its own, see `WorldObjectKind`.
class WorldObject : public Object, public IWorldInteractive, public IActionObject, public IInteractable {
public:
    // The tiles that an object covers, as distances from its anchor. The tiles at both ends count, so an object of one
    // tile has the size 0, 0.
    struct BaseOffset {
        int left = 0, top = 0, width = 0, height = 0;

        int right() const { return left + width; }
        int bottom() const { return top + height; }
        bool isOneTile() const { return width == 0 && height == 0; }
    };

    inline static Ref<lumencore::Material> foggyMaterial;  // of previews under the fog
    inline static const Ref<EditModeTimeSwitcher> editModeSwitcher = make<EditModeTimeSwitcher>();

    std::string id;  // of its row
    Value data;      // the row itself; nothing once it is destroyed
    BaseOffset baseOffset;
    Ref<lumencore::Node> node = make<lumencore::Node>();
    Ref<lumencore::Node> fxNode = make<lumencore::Node>();  // of effects below it; only in the scene while it has some
    Ref<DFA> dfa;
    Ref<WorldObjectActionComponent> actionComponent;
    Ref<WorldHudIndicator3d> hudIndicator;
    bool isPlaced = false;  // has stood on the map, and still does unless it is being moved
    Signal<> nodeModified;  // its place, size or layer

    // --- On the map

    void addToMap(int column, int row);
    const TileCoords& getAnchor() const { return anchor_.value(); }
    void setAnchor(const TileCoords& coords) { anchor_ = coords; }
    Ref<Tile> getTile() const override;
    Rectangle getBaseTileRect() const;         // in tile space
    bool isColliding(const Tile& tile) const;  // could not stand with its anchor there
    void clearTiles(const TileCoords& anchor);
    virtual std::vector<Point> getBaseTilePosition() const { return {{}}; }  // of the marks below it, from its node

    virtual void updatePosition(double x, double y);
    Point getPosition() const override { return {double(node->x()), double(node->y())}; }
    Point getCurrentPosition() const { return getPosition(); }
    void addPositionUpdatedListener(const Callback<>& listener) override { positionUpdated_.add(listener); }
    void removePositionUpdatedListener(const Callback<>& listener) override { positionUpdated_.remove(listener); }
    void addHudPositionUpdateListener(const Callback<>& listener) override { positionUpdated_.add(listener); }
    void removeHudPositionUpdateListener(const Callback<>& listener) override { positionUpdated_.remove(listener); }
    void callOnPositionUpdate(const Callback<>& listener) { positionUpdated_.add(listener); }

    // --- For walkers

    virtual bool getObjectWalkability() const { return false; }  // across its anchor
    // Where a hero may stand to work on it: adds the nodes to the list.
    virtual void getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const;
    virtual bool optionalCornerReqMet(const PathfinderNode& targetNode) const;

    // --- What it is

    virtual std::string_view getClassName() const = 0;  // by which it is registered
    std::string getId() const override { return id; }
    Value getUId() const override { return Value::list({getAnchor().column, getAnchor().row}); }
    std::string getType() const override { return getBackendType(); }
    virtual std::string getBackendType() const { return "unknown"; }
    std::string getName() const;
    const Ref<lumencore::Node>& getNode() const override { return node; }
    const Ref<lumencore::Clip>& getClip() const { return clip_; }  // the main one
    const Ref<WorldHudIndicator3d>& getIndicator() const override { return hudIndicator; }
    int getGuiX() const override { return int(node->x() + guiOffset_.value_or(Point()).x); }
    int getGuiY() const override { return int(node->y() + guiOffset_.value_or(Point()).y); }
    double getHeight() const { return clip_->height(); }

    // --- Actions

    virtual void onFriendAction() {}    // a player helps in a friend's village
    virtual void friendHelpEffect() {}  // the help of a friend, replayed at home
    void performAction(const Value& = {}) override {}
    bool isPlayersActionAvailable() const override { return dfa && dfa->awaitsTrigger(); }
    bool alwaysShowProgressText() const override { return false; }
    virtual int getActionEnergyCost() const { return 1; }
    std::string getActionName() const override;
    Value getExtraCommandParameters() const override { return {{"id", id}}; }
    Value formatData() const override { return Value::list({getUId(), getExtraCommandParameters()}); }
    std::string getFriendActionIndicatorId() const override { return "tooltip_gold"; }
    virtual std::string getOrboSpeedUpStat() const { return "spent_speedup_production"; }
    virtual std::string getOrboSpeedUpId() const { return id; }

    // Placeholder: taps by game mode, effects, and edits by hand.
    virtual void onClick() {}
    Point getMouseOffset() const { return {}; }           // of the pointer from its node
    virtual void duringMovement(std::optional<Point>) {}  // follows the pointer, at this offset
    bool hasBeenPointed() const override { return false; }
    void addGlow() {}
    void removeGlowAndColorTransform() {}

    // --- The end

    Signal<>& getDestroyedSignal() override { return destroyedSignal_; }
    bool destroyed() const { return isDestroyed_; }
    virtual void destroy();

protected:
    WorldObject();
    ~WorldObject() override;
    void created() override;

    void setClip(const Ref<lumencore::Clip>& clip);
    void changeLayer(const Ref<lumencore::Node>& layer);
    virtual Ref<lumencore::Node> getLayer() const;
    virtual BaseOffset createBaseOffset() const { return {}; }
    TileBoundedIterator baseTiles(const TileCoords& anchor) const;
    void markColliderTiles();
    virtual void setupIndicator();
    void updateIndicatorPosition();
    virtual void addListeners() {}  // for taps, each time it is placed
    virtual void stateChanged() {}  // of the game mode

private:
    void readGuiAnchor();

    std::optional<TileCoords> anchor_;
    Ref<lumencore::Clip> clip_;
    std::optional<Point> guiOffset_;
    Signal<> destroyedSignal_;
    Signal<> positionUpdated_;
    bool isDestroyed_ = false;
};

}  // namespace fern
