#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/PerGame.h"
#include "platform/base/Value.h"

namespace fern {

class Tile;
class WorldObject;

// Rules of the game that several features share.
struct GameUtil {
    // By content id: the player wants to sell these without being asked. Reloads keep it.
    inline static std::map<std::string, bool>& sellDontAsk = perGame<std::map<std::string, bool>>();

    // The nearest free tile that the hero can walk to; empty when there is none.
    static Ref<Tile> getAccessibleTile(const Tile& startingTile);
    // Of the square that spans `offset` more columns and rows. What lies beyond the map counts as its edge.
    static Ref<Tile> getRandomTile(int startingColumnIndex, int startingRowIndex, int offset);

    // So many special resources, first those that building sites and quests lack; fewer when the content has no more.
    static std::vector<std::string> getMissingResources(std::size_t sizeLimit);

    static bool canSellWithNoAsk(const Value& data);
    static void sell(WorldObject& worldObject);
    static void removeEmptyCropField(WorldObject& worldObject);  // from the register, if it is one
};

}  // namespace fern
