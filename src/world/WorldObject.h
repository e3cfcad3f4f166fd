#pragma once

#include <optional>

#include "core/machine/DFA.h"
#include "core/PerGame.h"
#include "gui/GlowEnum.h"
#include "gui/IndicatorIcon.h"
#include "lumencore/clips/Clip.h"
#include "world/IActionObject.h"
#include "world/IInteractable.h"
#include "world/input/EditModeTimeSwitcher.h"
#include "world/IWorldInteractive.h"
#include "world/map/TileCoords.h"
#include "world/path/PathfinderNode.h"

namespace fern {

class AbstractPlacementBehaviour;
class Glow;
class TileBoundedIterator;
class WorldObjectActionComponent;

// Everything that stands on the tiles of the map: a row of content with an anchor tile, drawn by a node on one of the
// world's layers. The kinds give it their clip, their state machine and their actions.
//
// A kind also has operations of its own, see `WorldObjectKind`. The sources go by topic: `WorldObjectTaps.cpp`,
// `WorldObjectEffects.cpp` and `WorldObjectEdits.cpp` lie beside the main one.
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

    inline static Ref<lumencore::Material>& foggyMaterial =
        perGame<Ref<lumencore::Material>>();  // draws previews under the fog
    inline static const Ref<EditModeTimeSwitcher> editModeSwitcher = make<EditModeTimeSwitcher>();

    std::string id;  // names its row
    Value data;      // the row itself; nothing once it is destroyed
    BaseOffset baseOffset;
    Ref<lumencore::Node> node = make<lumencore::Node>();
    Ref<lumencore::Node> fxNode = make<lumencore::Node>();  // holds its effects; in the scene while it has some
    Ref<DFA> dfa;
    Ref<WorldObjectActionComponent> actionComponent;
    Ref<WorldHudIndicator3d> hudIndicator;
    bool isPlaced = false;                  // has stood on the map, and still does unless it is being moved
    Signal<> nodeModified;                  // its place, size or layer has changed
    std::string tutorialInfiniteWaitState;  // the state in which `infiniteWait` holds its machine

    // --- On the map

    void addToMap(int column, int row);
    virtual void setStateFromSaved(int column, int row, const Value& saved);  // throws unless the kind knows how
    const TileCoords& getAnchor() const { return anchor_.value(); }
    void setAnchor(const TileCoords& coords) { anchor_ = coords; }
    Ref<Tile> getTile() const override;
    Rectangle getBaseTileRect() const;                                       // in tile space
    bool isColliding(const Tile& tile) const;                                // could not stand with its anchor there
    void clearTiles(const TileCoords& anchor);                               // frees its whole base
    virtual std::vector<Point> getBaseTilePosition() const { return {{}}; }  // where the marks below it lie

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

    virtual std::string_view getClassName() const = 0;  // the name under which it is registered
    std::string getId() const override { return id; }
    Value getUId() const override { return Value::list({getAnchor().column, getAnchor().row}); }
    std::string getType() const override { return getBackendType(); }
    virtual std::string getBackendType() const { return "unknown"; }
    std::string getName() const;
    const Ref<lumencore::Node>& getNode() const override { return node; }
    const Ref<lumencore::Clip>& getClip() const { return clip_; }  // its main clip
    const Ref<WorldHudIndicator3d>& getIndicator() const override { return hudIndicator; }
    int getGuiX() const override { return int(node->x() + guiOffset_.value_or(Point()).x); }
    int getGuiY() const override { return int(node->y() + guiOffset_.value_or(Point()).y); }
    double getHeight() const { return clip_->height(); }

    // --- Actions

    bool isIn(std::string_view state) const { return dfa && dfa->getCurrentState() == state; }
    virtual void onFriendAction() {}    // a player helps in a friend's village
    virtual void friendHelpEffect() {}  // shows what a friend has helped with
    void performAction(const Value& = {}) override {}
    bool isPlayersActionAvailable() const override { return dfa && dfa->awaitsTrigger(); }
    bool alwaysShowProgressText() const override { return false; }
    virtual int getActionEnergyCost() const { return 1; }
    std::string getActionName() const override;
    Value getExtraCommandParameters() const override { return {{"id", id}}; }
    Value formatData() const override { return Value::list({getUId(), getExtraCommandParameters()}); }
    std::string getFriendActionIndicatorId() const override { return IndicatorIcon::GOLD; }
    virtual std::string getOrboSpeedUpStat() const { return "spent_speedup_production"; }
    virtual std::string getOrboSpeedUpId() const { return id; }

    // --- Taps

    virtual void onClick();  // decides by the game mode what a tap means
    bool hasBeenPointed() const override;
    bool attemptShowingStateChangeDialog();  // offers to shorten its wait; false when there is nothing to offer
    virtual void setClickability(bool on);   // lets fingers touch its node and its sign, or not
    void switchMouseAvailability(bool on) { node->touchEnabled = on; }

    // --- For the tutorial

    virtual void advanceTime();   // ends every wait
    virtual void infiniteWait();  // begins one that does not end

    // --- Effects

    virtual void playTapAnimation();
    void showFloatingText(const std::string& text) const;
    // Pulses so many times and fades; -1 until it is removed. A glow that shows stays as it is.
    virtual void addGlow(const std::string& glowType = GlowEnum::WHITE_GLOW, int count = -1);
    void removeGlowAndColorTransform() { removeGlow(); }
    virtual void addMagicDust();
    void removeMagicDust() { magicDustNode->removeChildren(); }
    // On the ground below it. Each gets a node of its own, which is placed from the object's anchor.
    Ref<lumencore::Node> addFXRenderable(const Ref<lumencore::Renderable>& renderable);
    Ref<lumencore::Node> addAutoreleasedFXClip(const Ref<lumencore::Clip>& clip);  // it goes when its animation ends
    void removeFXNode(const Ref<lumencore::Node>& child);

    // --- In the player's hand. A placement drives these, see `AbstractPlacementBehaviour`.

    void startMove(const Ref<AbstractPlacementBehaviour>& placement);
    void startMovePlaced();        // lifts it from the map, unless something else is being moved
    Point getMouseOffset() const;  // the way from its node to the pointer
    virtual void duringMovement(std::optional<Point> offset = {});  // moves to the pointer's tile, less the offset
    virtual void centerOnScreen();

    virtual void onMoved(const TileCoords& newAnchor, const TileCoords& oldAnchor);
    virtual void onMovedCancelled(const TileCoords& oldAnchor);
    bool payPrice();  // false when the player cannot; what the store sells is paid already
    virtual void onBought(const TileCoords& anchor, const std::string& command);  // runs after `payPrice`
    virtual void onPlacedFromStash(const TileCoords& anchor);
    virtual void removeFromLayer();  // a new one that the player does not want after all

    // --- Storing and selling

    virtual bool isStashable() const { return data["stashable"].isTrue(); }
    virtual void stash();  // puts it into the stash, or says why it cannot
    void stashUnset();     // puts away what was bought at the store and not placed
    virtual bool isSellable() const { return data["sell_price"].toReal() != 0; }
    void sell();  // asks the player first

    // --- The end

    enum class Leaving { forGood, forTheStash };
    // Gives back what it had taken of the village, and is destroyed.
    virtual void leaveVillage(Leaving how);
    virtual void destroy();  // reports nothing: the village itself may be taken down
    bool destroyed() const { return isDestroyed_; }
    Signal<>& getDestroyedSignal() override { return destroyedSignal_; }

protected:
    WorldObject();
    ~WorldObject() override;
    void created() override;

    void setClip(const Ref<lumencore::Clip>& clip);
    void changeLayer(const Ref<lumencore::Node>& layer);
    virtual Ref<lumencore::Node> getLayer() const;
    virtual Ref<lumencore::Node> getEffectsLayer() const;
    virtual BaseOffset createBaseOffset() const { return {}; }
    TileBoundedIterator baseTiles(const TileCoords& anchor) const;
    void markColliderTiles();
    virtual void setupIndicator();
    void updateIndicatorPosition();

    // --- Taps

    virtual void addListeners();                                // each time it is placed
    virtual bool canActivateEditMode() const { return false; }  // a long press lifts it
    virtual void friendAction();                                // a tap in a friend's village
    void stateChanged();  // runs when the game's mode has changed; a kind may have its machine call it too

    // --- Effects

    void playPlaceAnimation();            // drops onto its place
    virtual void finishPlaceAnimation();  // it has landed, and raises dust
    Ref<lumencore::Node> addPuff(const std::string& clipName);
    void addGlowAt(const std::vector<lumencore::MetaNode>& places, const std::string& glowType, int count);
    void removeGlow();
    void addMagicDustAt(const lumencore::MetaNode& place, int startFrame = 0);

    double restingSize = 1;  // the scale of its node at rest
    const Ref<lumencore::Node> magicDustNode = make<lumencore::Node>();

    // --- Buying and storing

    // Takes the price of its row, all or nothing, under these names in the two kinds of analytics.
    [[nodiscard]] bool charge(const std::string& forWhat, const std::string& orboStat);
    virtual std::string getChargeType() const;  // these two throw for a kind that cannot be bought
    virtual std::string getOrboStatName() const;
    void placeObjectOnServer(const std::string& command);
    virtual Value getPlaceObjectOnServerData(const std::string& command) const;
    virtual Value createStashDataObject() const { return {}; }  // see `stashRecord`
    Value stashRecord(std::string_view inventoryTable, std::string_view specificType) const;
    virtual bool canStash() const { return isStashable(); }  // may be put away as it is now
    virtual std::string getIllegalStashText() const;

private:
    void readGuiAnchor();
    void removeTouchListeners();
    void onTouchBegin();
    bool offerBoosts();
    void moveOverTile(TileCoords coords);
    Value baseCorner() const;

    std::optional<TileCoords> anchor_;
    Ref<lumencore::Clip> clip_;
    std::optional<Point> guiOffset_;
    Ref<Glow> glow_;
    Signal<> destroyedSignal_;
    Signal<> positionUpdated_;
    bool isDestroyed_ = false;
};

}  // namespace fern
