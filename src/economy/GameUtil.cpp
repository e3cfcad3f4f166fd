/*
 * Finds tiles, picks the special resources worth giving to the player, and sells objects. The tile
 * search spreads from a starting tile and takes the first free one within the hero's reach. The
 * list of resources is filled in up to three passes, from building sites, from quests and then by
 * chance, and each pass skips what is already listed. A sale tells the server, credits the gold,
 * and then empties the field or takes the object off the map.
 */
#include "economy/GameUtil.h"

#include <algorithm>

#include "buildings/Building.h"
#include "characters/heroes/Hero.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "economy/Player.h"
#include "gui/widgets/GUIFloatingText.h"
#include "link/ClientToServer.h"
#include "platform/base/Chance.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementType.h"
#include "world/map/Tile.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"

namespace fern {

namespace {

constexpr int goldText = 5;

using Ids = std::vector<std::string>;

bool canJoin(const Ids& ids, const Value& id) {
    // Each pass asks this before it adds an id, which keeps the list free of duplicates and
    // limited to one type of resource.
    return std::ranges::find(ids, id.text()) == ids.end() &&
           G::cnt->getData(Tables::RESOURCES, id)["type"] == GameEnum::INGAME_SPECIAL;
}

void addWhatSitesLack(Ids& ids) {
    const ObjectManager::Objects* buildings = G::objectMgr->getObjectTypeList(ObjectType::BUILDING);
    if (!buildings) return;
    for (const Ref<WorldObject>& building : *buildings) {
        const Value& cost = building->data["completition_cost"];
        // In a "friend" cost the first element is a plain text and not a pair of id and amount, so
        // it has to be left out before the pairs are read.
        if (refCast<Building>(building)->completed || cost[0] == "friend") continue;
        for (const Value& pair : cost.items())
            if (!G::player->hasEnough(pair[0].text(), pair[1].toInt()) && canJoin(ids, pair[0]))
                ids.push_back(pair[0].toText());
    }
}

void addWhatQuestsLack(Ids& ids) {
    for (const std::string& id : G::questMgr->getWantedObjects(QuestRequirementType::GET_RESOURCE))
        if (id != "dogcage_key" && canJoin(ids, id)) ids.push_back(id);
}

void fillByChance(Ids& ids, std::size_t size) {
    const Value barred = G::cnt->getParameter("no_squirrels_rewards_resources");
    const Value resources = G::cnt->getTable(Tables::RESOURCES);
    Ids pool;
    for (const Value& row : resources.items())
        if (canJoin(ids, row["id"]) && !ArrayUtil::contains(barred, row["id"])) pool.push_back(row["id"].toText());
    // Draws without putting back, so no id comes twice. When the pool runs dry first, the list
    // stays shorter than asked.
    while (ids.size() < size && !pool.empty()) {
        const auto drawn = pool.begin() + std::ptrdiff_t(Chance::below(pool.size()));
        ids.push_back(*drawn);
        pool.erase(drawn);
    }
}

}  // namespace

// --- Tiles

Ref<Tile> GameUtil::getAccessibleTile(const Tile& startingTile) {
    // Steps in column and row to the eight neighbours. A diagonal counts as one step, so the
    // search grows in square rings, and this order decides between tiles that are equally near.
    constexpr int around[][2] = {{1, -1}, {0, -1}, {-1, -1}, {1, 0}, {-1, 0}, {1, 1}, {0, 1}, {-1, 1}};
    const Ref<Tile> heroTile = G::player->hero ? G::player->hero->getTile() : nullptr;
    if (!heroTile) return nullptr;
    // Built once from the hero's tile and then asked about each candidate.
    const PathFinder::Reach reach(*heroTile);

    std::vector<Ref<Tile>> queue;
    std::vector<bool> isQueued(std::size_t(G::cfg->COLUMN_CNT * G::cfg->ROW_CNT));
    const auto enqueue = [&](int column, int row) {
        const Ref<Tile> tile = G::getTile(column, row);
        const auto place = std::size_t(column * G::cfg->ROW_CNT + row);
        // The tile is tested first, so that a place off the map never indexes the flags: with 40
        // rows, column -1 and row 5 would give -35.
        if (!tile || isQueued[place]) return;
        isQueued[place] = true;
        queue.push_back(tile);
    };
    enqueue(startingTile.coords.column, startingTile.coords.row);
    // First in, first out: the nearest tiles come first, so the first that fits is the answer.
    // Occupied tiles still pass the search on to their neighbours. The loop goes by index and
    // copies each tile because `enqueue` may move the vector's storage.
    for (std::size_t next = 0; next < queue.size(); ++next) {
        const Ref<Tile> tile = queue[next];
        if (tile->isEmpty() && reach.leadsTo(*tile)) return tile;
        for (const auto& [column, row] : around) enqueue(tile->coords.column + column, tile->coords.row + row);
    }
    return nullptr;
}

Ref<Tile> GameUtil::getRandomTile(int startingColumnIndex, int startingRowIndex, int offset) {
    // Both ends count, so an offset of 2 draws 0, 1 or 2, and a negative offset acts as 0.
    const auto span = std::size_t(std::max(offset, 0)) + 1;
    // Clamped after the draw, so near the edge the last column comes up more often: of 40 columns,
    // starting at 39 with an offset of 2 always gives 39.
    const int column = std::clamp(startingColumnIndex + int(Chance::below(span)), 0, G::cfg->COLUMN_CNT - 1);
    const int row = std::clamp(startingRowIndex + int(Chance::below(span)), 0, G::cfg->ROW_CNT - 1);
    return G::getTile(column, row);
}

// --- Resources

std::vector<std::string> GameUtil::getMissingResources(std::size_t sizeLimit) {
    Ids ids;
    addWhatSitesLack(ids);
    if (ids.size() < sizeLimit) addWhatQuestsLack(ids);
    if (ids.size() < sizeLimit) fillByChance(ids, sizeLimit);
    // The first two passes do not look at the limit. Cutting from the end drops the quests' wants
    // before those of the building sites.
    if (ids.size() > sizeLimit) ids.resize(sizeLimit);
    return ids;
}

// --- Selling

bool GameUtil::canSellWithNoAsk(const Value& data) {
    // Looked up with `find`, because the index operator would add an entry for each id that is
    // merely asked about.
    const auto choice = sellDontAsk.find(data["id"].toText());
    return choice != sellDontAsk.end() && choice->second;
}

void GameUtil::sell(WorldObject& worldObject) {
    // Holds the object until the sale is done, even if leaving the village drops the other
    // references to it.
    const Ref<WorldObject> sold = &worldObject;
    const int price = sold->data["sell_price"].toInt();
    G::c2s->sell(sold->getAnchor(), sold->id, sold->getBackendType());
    G::player->add(GameEnum::GOLD, price, "sell", "earned_sell");
    GUIFloatingText::show("+" + std::to_string(price) + " " + G::cnt->getLockit(goldText), sold->getCurrentPosition());

    // Of a ripe field only the crop is sold.
    if (sold->isIn("grown")) return sold->dfa->changeState("empty");
    sold->leaveVillage(WorldObject::Leaving::forGood);
}

void GameUtil::removeEmptyCropField(WorldObject& worldObject) {
    // The signal carries a change and not a total, here one empty field fewer.
    if (worldObject.isIn("empty")) G::emptyFieldAmountChange.dispatch(-1, &worldObject);
}

}  // namespace fern
