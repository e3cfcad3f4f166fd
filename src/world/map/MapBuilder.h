#pragma once

#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "characters/land/Expansions.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class SingleExpansion;
class Tile;
struct TileCoords;
struct WorldObjectKind;

// Turns a saved map into a village. Everyone else reaches the land expansions through it.
//
// A saved map is a list of the tiles that are free of fog: {key: [column, row], value: {occupied, objects: [{type, id,
// state}]}}.
class MapBuilder : public Object {
public:
    Signal<> villageInited;  // a village stands: the player's own or a friend's
    const Ref<Expansions> expansions = make<Expansions>();

    void initVillage(const Value& villageMapData, const Value& boughtExpansions);

    // These return the happiness that the new decorations give.
    int initTile(const Value& tileData);
    int addObjectsAtTile(Tile& tile, const Value& tileObjects, bool occupied = true);

    // The kind of a saved type, or null.
    static const WorldObjectKind* getClass(std::string_view type);

    // What a new player's map holds, fogged land included: {type, id, state, row, col} or an empty object for each
    // tile, row by row. It is read once for each size of the map.
    const std::vector<Value>& startVillage() const { return startVillage_; }
    bool isStartWater(const TileCoords& tile) const;  // occupied there, without an object
    void initStartVillageData();

    void sendLoginDataStatistic(int happiness);  // once

    // --- Land

    void initExpansions() { expansions->initExpansions(); }
    bool hasThisExpansion(std::string_view id) const { return expansions->isUnlocked(id); }
    bool isExpansionBought(std::string_view id) const { return expansions->isBought(id); }
    void boughtExpansion(std::string_view id, const Value& data) { expansions->expansionBought(id, data); }
    void unlockExpansion(std::string_view id, const Value& tilesData) { expansions->unlockExpansion(id, tilesData); }
    void updateExpansionState(std::string_view id, const Value& data) { expansions->updateExpansionState(id, data); }
    Ref<lumencore::Node> getExpansionNode(std::string_view id) const { return expansions->getExpansionNode(id); }
    Ref<EnemiesFormation> getExpansionEnemies(std::string_view id) const;
    Ref<SingleExpansion> getExpansionUnderTile(const Tile& tile) const;
    void enableExpansion(std::string_view id) { expansions->enableExpansion(id); }
    void disableExpansion(std::string_view id) { expansions->disableExpansion(id); }
    void enableAllExpansions() { expansions->enableAllExpansions(); }
    void disableAllExpansions() { expansions->disableAllExpansions(); }
    void destroyExpansions() { expansions->destroyAllExpansions(); }

private:
    std::vector<Value> startVillage_;
    std::set<std::pair<int, int>> startWater_;  // columns and rows
    int startVillageColumns_ = 0;
    bool hasSentLoginData_ = false;
};

}  // namespace fern
