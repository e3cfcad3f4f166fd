/*
 * Loads a saved map into the tile grid, and separately reads the map a new player starts with.
 * initVillage hands each saved tile to initTile, which lifts the fog and lets addObjectsAtTile
 * create the objects; then it loads the bought land and announces the village. Happiness is passed
 * back up the same path and ends in the login statistic. The starting map has its own storage,
 * which loading a village does not touch.
 */
#include "world/map/MapBuilder.h"

#include "characters/land/SingleExpansion.h"
#include "core/analytics/Statistics.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/log/Logger.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "economy/village/SquirrelManager.h"
#include "platform/io/Formats.h"
#include "social/VisitManager.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"
#include "world/WorldObjectKind.h"

namespace fern {

namespace {

// A list of holdings for each inventory table that has some.
void addStashTo(Value state) {
    for (const auto& [table, holdings] : G::stash->tables()) {
        Value listed = Value::list();
        for (const Ref<StashedObject>& holding : holdings) {
            Value record = holding->stashDataObject();
            record.set("count", holding->count);
            listed.push(record);
        }
        if (listed.size() > 0) state.set(table, listed);
    }
}

}  // namespace

void MapBuilder::initVillage(const Value& villageMapData, const Value& boughtExpansions) {
    Logger::warn("Initializing the village.");
    // Active tiles and the building index start anew before the first tile is read: initTile adds
    // to the active ones, and nothing of the previous village may remain among them.
    PathFinder::resetActiveTiles();
    G::visitMgr->completeFriendVillageLoading();
    G::bldgsUtil = make<BuildingsUtil>();
    G::bldgMgr->setListenForUpdates();

    int happiness = 0;
    for (const Value& tileData : villageMapData.items()) happiness += initTile(tileData);
    expansions->loadFromSaved(boughtExpansions);
    sendLoginDataStatistic(happiness);
    Logger::warn("Village ready.");

    villageInited.dispatch();
    G::bldgMgr->setCheckForLevelUp();
    G::squirrels->initBoxCheck();
}

int MapBuilder::initTile(const Value& tileData) {
    // A missing key reads as -1, which is no tile, and so ends in the warning below.
    const int column = tileData["key"][0].toInt(-1), row = tileData["key"][1].toInt(-1);
    const Ref<Tile> tile = G::getTile(column, row);
    if (!tile) {
        Logger::warn("A saved tile lies off the map: " + writeJson(tileData));
        return 0;
    }
    // The row comes first here, but second in getTile.
    PathFinder::addActiveTiles(row, column);
    tile->setUnfogged();
    return addObjectsAtTile(*tile, tileData["value"]["objects"], tileData["value"]["occupied"].isTrue());
}

int MapBuilder::addObjectsAtTile(Tile& tile, const Value& tileObjects, bool occupied) {
    int happiness = 0;
    Ref<WorldObject> last;
    for (const Value& saved : tileObjects.items()) {
        const WorldObjectKind* kind = getClass(saved["type"].text());
        // Cleared for each record, so that after an unknown type or a failed creation the object
        // before it isn't taken for the last one.
        last = nullptr;
        // One that fails, because its clip is missing for instance, leaves the others their place.
        if (kind) guarded([&] { last = kind->createFromSaved(tile.coords.column, tile.coords.row, saved); });
        if (last && saved["type"] == "decoration") happiness = last->data["happiness_reward"].toInt();
    }
    if (last) {
        last->setAnchor(tile.coords);
        if (!tile.collider) tile.collider = last;
    }
    // Taken from the saved flag and not from the objects, because occupied without an object is
    // how water is told.
    tile.collides = occupied;
    return happiness;
}

const WorldObjectKind* MapBuilder::getClass(std::string_view type) { return WorldObjectKind::find(type); }

void MapBuilder::initStartVillageData() {
    const std::size_t size = std::size_t(G::cfg->COLUMN_CNT) * std::size_t(G::cfg->ROW_CNT);
    // The columns are compared too: 40 by 50 and 50 by 40 both give 2000 tiles, but the same tile
    // has another index in each.
    if (startVillage_.size() == size && startVillageColumns_ == G::cfg->COLUMN_CNT) return;

    const Value tiles = G::cnt->getData(Tables::PARAMETERS_OF_MAP, "start_village")["value"];
    startVillage_.assign(size, Value::object());
    startWater_.clear();
    // After an empty read this is 0, so the next call gets past the check above and reads again.
    startVillageColumns_ = tiles.size() > 0 ? G::cfg->COLUMN_CNT : 0;  // what is missing may come with other content
    for (const Value& tile : tiles.items()) {
        const int column = tile["key"][0].toInt(-1), row = tile["key"][1].toInt(-1);
        if (column < 0 || column >= G::cfg->COLUMN_CNT || row < 0 || row >= G::cfg->ROW_CNT) continue;
        const Value first = tile["value"]["objects"][0];
        if (!first.isObject() && tile["value"]["occupied"].isTrue()) startWater_.emplace(column, row);
        // The clone takes the row and column, so the content's own record stays as it is.
        Value slot = first.isObject() ? first.clone() : Value::object();
        slot.set("row", row);
        slot.set("col", column);
        // With 40 columns, row 2 and column 5 go to index 85.
        startVillage_[std::size_t(row * G::cfg->COLUMN_CNT + column)] = slot;
    }
}

bool MapBuilder::isStartWater(const TileCoords& tile) const { return startWater_.contains({tile.column, tile.row}); }

void MapBuilder::sendLoginDataStatistic(int happiness) {
    // The flag goes up before anything is sent, so the villages loaded later send nothing.
    if (std::exchange(hasSentLoginData_, true)) return;
    Value state = Value::object();
    for (const auto [name, value] : G::player->status.members())
        if (name != GameEnum::ENERGY_REPLENISH_TIME && name != GameEnum::CLICK_REWARD_TOKEN && value != 0)
            state.set(name, value);
    addStashTo(state);
    state.set(GameEnum::HAPPINESS, happiness);
    LoginDataStatistic("state", state).dispatchStatistic();
}

Ref<EnemiesFormation> MapBuilder::getExpansionEnemies(std::string_view id) const {
    // An id without an expansion gives null, as does one whose expansion has no enemies.
    const Ref<SingleExpansion> expansion = expansions->getExpansion(id);
    return expansion ? expansion->enemyFormation : nullptr;
}

Ref<SingleExpansion> MapBuilder::getExpansionUnderTile(const Tile& tile) const {
    return expansions->getExpansionUnderTile(tile);
}

}  // namespace fern
