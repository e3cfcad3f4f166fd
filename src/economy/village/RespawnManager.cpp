/*
 * Carries out orders to bring back enemies and map objects, and queues an outcome for each until
 * `flushBackendQueue` hands them over. Orders reach `respawn` from outside or from the player
 * state, which `replayPending` goes through once the loading bar is done. Those carried out
 * between `init` and that moment are noted, so the replay can skip them. While respawning is
 * suspended, orders wait without an outcome, and `resumeRespawning` sends them through `respawn`
 * again.
 */
#include "economy/village/RespawnManager.h"

#include <algorithm>

#include "characters/enemies/EnemiesManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "link/ClientToServer.h"
#include "platform/base/Chance.h"
#include "platform/io/Formats.h"
#include "startup/Main.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"
#include "world/WorldObjectKind.h"

namespace fern {

namespace {

// A thing of the map may leave its type to the respawner.
bool isOfItsKind(const Value& state, const Value& respawner) {
    // An enemy's type need only be a row of the enemy table. Other things must match the
    // respawner's type, or, if they have none, have an id in the table of that kind; a kind
    // without a table accepts them.
    if (respawner["type"] == "enemy") return G::cnt->hasRow(Tables::ENEMY, state["type"]);
    if (!state["type"].isMissing()) return respawner["type"] == state["type"];
    const WorldObjectKind* kind = MapBuilder::getClass(respawner["type"].text());
    return kind && (kind->table.empty() || G::cnt->hasRow(kind->table, state["id"]));
}

Value respawnEnemy(const Value& state) {
    const Value place = G::enemiesMgr->getSpawnEnemyPositions(state.isObject() ? 1 : 0)[0];
    if (!place.isObject()) return false;
    // The place and a fresh id are written to a clone, which leaves the order's own record as it
    // was.
    Value enemy = state.clone();
    for (const auto [name, value] : place.members()) enemy.set(name, value);
    enemy.set("id", G::enemiesMgr->getNextId());
    G::enemiesMgr->deserializeEnemy(enemy);
    return place;
}

Ref<Tile> randomEmptyTile() {
    std::vector<Ref<Tile>> empty;
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (tile->isEmpty()) empty.push_back(tile);
    return empty.empty() ? nullptr : empty[Chance::below(empty.size())];
}

// Mounds, boxes and the caged dog go by no type, but nothing else has their ids.
bool isBack(const WorldObject& object, const Value& respawner) {
    const std::string type = object.getBackendType();
    return respawner["object_id"] == object.id && (respawner["type"] == type || type == "unknown");
}

Value respawnObject(const Value& respawner, const Value& uid, const Value& state) {
    const Ref<Tile> wanted = G::getTile(uid[0].toInt(-1), uid[1].toInt(-1));
    const WorldObjectKind* kind = MapBuilder::getClass(respawner["type"].text());
    if (!wanted || !kind) return false;

    const Ref<WorldObject> occupant = wanted->collider;
    // The object already stands there, so the order counts as fulfilled and no second one is made.
    if (occupant && isBack(*occupant, respawner)) return true;
    // A tile that is occupied or kept is given up for a random empty one. With none left, the
    // outcome is false.
    const Ref<Tile> tile = occupant || wanted->isKept() ? randomEmptyTile() : wanted;
    if (!tile || !kind->createFromSaved(tile->coords.column, tile->coords.row, state)) return false;
    PathFinder::cleanMap();
    return tile == wanted ? Value(true) : Value::list({tile->coords.column, tile->coords.row});
}

}  // namespace

void RespawnManager::init() {
    awaitsReplay_ = true;
    doneBeforeReplay_.clear();
    // `init` runs again at each reload, so both listeners are added for one call only and don't
    // pile up.
    G::c2s->gameWillReload.addOnce(bind(this, &RespawnManager::dropOutcomes));
    G::main->loadingBarCompleted.addOnce(bind(this, &RespawnManager::replayPending));
}

void RespawnManager::replayPending() {
    // Cleared before the loop, so that replayed orders are not noted as done in their turn.
    awaitsReplay_ = false;
    const std::vector<Order> done = std::exchange(doneBeforeReplay_, {});
    const Value respawners = G::playerState["respawner"];
    for (const Value& respawner : respawners.items())
        for (const Value& pending : respawner["pending"].items()) {
            const auto isThisOne = [&](const Order& order) {
                // Comparing the written JSON works alike for an enemy's number and an object's
                // pair, such as [3,4].
                return respawner["id"] == order.id && writeJson(pending[0]) == writeJson(order.uid);
            };
            if (std::ranges::none_of(done, isThisOne)) respawn(respawner["id"].text(), pending[0], pending[1]);
        }
}

void RespawnManager::respawn(std::string_view id, const Value& uid, const Value& state) {
    const Order order{std::string(id), uid, state};
    if (respawningSuspended_) return waitingOrders_.push_back(order);
    if (awaitsReplay_) doneBeforeReplay_.push_back(order);

    // Stays false if the work below stops early, so that the server still gets an outcome for the
    // order.
    Value outcome = false;
    guarded([&] {
        const Value respawner = G::cnt->getData(Tables::RESPAWNERS, id, {"object_id"});
        if (!isOfItsKind(state, respawner))
            return Logger::warn("The respawner \"" + std::string(id) + "\" brings back nothing of this kind.");
        outcome = respawner["type"] == "enemy" ? respawnEnemy(state) : respawnObject(respawner, uid, state);
    });
    unsentOutcomes_.insert(unsentOutcomes_.begin(), Value::list({id, uid, outcome}));
}

void RespawnManager::flushBackendQueue(Value meta) {
    // The exchange empties the queue, so each outcome is handed over once.
    if (!unsentOutcomes_.empty()) meta.set("respawned", Value::list(std::exchange(unsentOutcomes_, {})));
}

void RespawnManager::resumeRespawning() {
    if (G::stateMgr->isInFriendMode()) return;
    // Must be cleared first, or `respawn` would put the orders straight back among the waiting
    // ones.
    respawningSuspended_ = false;
    for (const Order& order : std::exchange(waitingOrders_, {})) respawn(order.id, order.uid, order.state);
}

}  // namespace fern
