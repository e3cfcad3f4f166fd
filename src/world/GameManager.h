#pragma once

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "world/map/TileMap.h"

namespace fern {

class GUIProgressBar;
class Sprite;

// The life of the village on screen: the player's own, or a friend's during a visit. One is taken down before the next
// is built on the same tiles.
class GameManager : public Object {
public:
    Signal<> onActivated;  // sound and music go on again, or have stopped
    Signal<> onDeactivated;
    Signal<> villageDestroyed;
    Signal<> expansionUnfogged;  // forgets its listeners with the village

    void prepare();  // once, when the map's size is known
    const TileMap& tileMap() const { return *tileMap_; }

    // A saved map and the bought land, see `MapBuilder`.
    void initGame(const Value& map, const Value& boughtExpansions);
    void destroyVillage(bool isReloading = false);
    void resetLayers();

    void addPlayersHero();  // asks for an avatar when there is none yet
    void addHeroAtTile(Sprite& hero, const Tile& tile, Tile::Corner position);
    void addSpriteAtPoint(Sprite& sprite, double x, double y);

    void setGridVisibility(bool isVisible);
    void addProgressBarToLayer(const Ref<GUIProgressBar>& progress);
    void removeProgressBarFromLayer(const Ref<GUIProgressBar>& progress);

    void dispatchExpansionUnfogged() { expansionUnfogged.dispatch(); }
    void onActivate();
    void onDeactivate();

private:
    void recreateBgClip();
    void addBackground();
    void initEnemies();
    static Ref<Tile> startTile();

    Ref<TileMap> tileMap_;
    Ref<lumencore::Clip> bgClip_;
    Ref<lumencore::Node> borderNode_;  // the lines between the tiles; there once the background has loaded
    bool enemiesReadFromPlayerState_ = false;
};

}  // namespace fern
