/*
 * Keeps the enemies in three lists: those on screen, those of home during a visit, and the beaten
 * ones until their escape is over. The flag areSetAside_ decides which list a newly announced
 * enemy joins. Places for new enemies are drawn here and stay reserved by their coordinates until
 * the enemy arrives. A visit calls storeEnemies on the way out and again on the way back, before
 * restoreEnemies.
 */
#include "characters/enemies/EnemiesManager.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "characters/enemies/CaesarEnemy.h"
#include "characters/enemies/DefaultEnemy.h"
#include "characters/heroes/Hero.h"
#include "characters/land/LandArea.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "platform/base/Chance.h"
#include "platform/base/Numbers.h"
#include "social/VisitManager.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"

namespace fern {

namespace {

Ref<Enemy> makeEnemy(const Value& state) {
    // Any other type, even an unknown one, gets the step-by-step fight.
    if (state["type"] == "cesar") return make<CaesarEnemy>(state);
    return make<DefaultEnemy>(state);
}

void destroyAll(EnemiesManager::Enemies& enemies) {
    // The list is emptied first, because destroying an escaping enemy calls forgetEscaped, which
    // would otherwise erase from the list under this loop.
    for (const Ref<Enemy>& enemy : std::exchange(enemies, {})) enemy->destroy();
}

// Nothing stands there, nor before it: the player sees who does, and taps nothing else.
bool isInTheOpen(const Ref<Tile>& tile) {
    // Looks at a block of three by three tiles that starts at the tile itself. Tiles beyond the
    // edge of the map count as open.
    for (int row = tile->coords.row; row <= tile->coords.row + 2; ++row)
        for (int column = tile->coords.column; column <= tile->coords.column + 2; ++column)
            if (const Ref<Tile> near = G::getTile(column, row); near && near->collider) return false;
    return true;
}

Value placeAt(double x, double y, int orientation) { return {{"x", x}, {"y", y}, {"orientation", orientation}}; }

}  // namespace

EnemiesManager::EnemiesManager() = default;
EnemiesManager::~EnemiesManager() = default;

EnemiesManager::Enemies EnemiesManager::getEnemiesByType(std::string_view type) const {
    Enemies found = enemies_;
    std::erase_if(found, [&](const Ref<Enemy>& enemy) { return enemy->getId() != type; });
    return found;
}

int EnemiesManager::getNextId() const {
    std::int64_t highest = 0;
    // Ids 3 and 7 give 8, and an empty list gives 1. The sum is made in 64 bits, so the highest
    // int does not overflow here.
    for (const Ref<Enemy>& enemy : enemies_) highest = std::max<std::int64_t>(highest, enemy->getUId().toInt());
    return cutToInt(highest + 1);
}

// One that fails, because his clip is missing for instance, keeps no other away.
void EnemiesManager::deserializeEnemies(const Value& states) {
    for (const Value& state : states.items()) guarded([&] { deserializeEnemy(state); });
}

// Who has shown himself at a friend's is left behind there, even if the server tells of him later.
void EnemiesManager::deserializeEnemy(const Value& state) {
    if (const Value host = state["host"]; host.isText() && host != Value(G::visitMgr->visiteeId)) return;

    const Ref<Enemy> enemy = makeEnemy(state);
    if (areSetAside_ && !G::visitMgr->loadingVillage) return enemies_.push_back(enemy);  // in the friend's village

    // An enemy still hidden by fog at home keeps his reservation, since isOccupied counts a
    // standing enemy only where the tile can show him.
    if (enemy->character || areSetAside_) std::erase(spawningInProgress_, enemy->getTile()->coords);
    (areSetAside_ ? oldEnemies_ : enemies_).push_back(enemy);
    if (areSetAside_) enemy->resetOnVillageDestroy();
}

void EnemiesManager::removeEnemy(const Ref<Enemy>& enemy) {
    // Only an enemy in the current list moves on, so a repeated call adds neither a second entry
    // nor a second listener.
    if (std::erase(enemies_, enemy) == 0) return;
    escaping_.push_back(enemy);
    enemy->getDestroyedSignal().add(bind(this, &EnemiesManager::forgetEscaped));
}

void EnemiesManager::forgetEscaped() {
    std::erase_if(escaping_, [](const Ref<Enemy>& enemy) { return enemy->destroyed(); });
}

// --- Places

Value EnemiesManager::getSpawnEnemyPositions(int amount) {
    std::vector<std::string> lands = G::mapBuilder->expansions->getOwnedExpansionsIds();
    lands.emplace_back(Expansions::BASE_EXPANSION_NAME);
    std::vector<Ref<Tile>> candidates;
    for (const std::string& id : lands)
        for (const Ref<Tile>& tile : LandArea(G::cnt->getData(Tables::EXPANSIONS, id)).tiles())
            if (tile->enemyCanBeSpawned() && !isOccupied(*tile)) candidates.push_back(tile);
    // Open tiles are preferred only if they suffice: with 3 wanted and 2 open among 10, all 10
    // stay in the draw.
    if (std::ranges::count_if(candidates, isInTheOpen) >= amount) std::erase_if(candidates, std::not_fn(isInTheOpen));

    Value places = Value::list();
    while (int(places.size()) < amount && !candidates.empty()) {
        // A copy, not a reference, because the erase below shifts the elements of the vector.
        const Ref<Tile> tile = candidates[Chance::below(candidates.size())];
        std::erase(candidates, tile);
        const Point centre = tile->transformedCenter;
        const Ref<Hero>& hero = G::player->hero;
        places.push(placeAt(centre.x, centre.y, hero && hero->node->x() < centre.x ? 1 : -1));
        spawningInProgress_.push_back(tile->coords);
    }
    return places;
}

bool EnemiesManager::isOccupied(const Tile& tile) const {
    const auto standsThere = [&](const Ref<Enemy>& enemy) { return enemy->getTile() == &tile && tile.canShowEnemy(); };
    return std::ranges::count(spawningInProgress_, tile.coords) > 0 || std::ranges::any_of(enemies_, standsThere) ||
           std::ranges::any_of(oldEnemies_, standsThere);
}

Value EnemiesManager::calculatePositionData(Point target, const Ref<Hero>& assignedHero) const {
    if (!assignedHero) return {};
    constexpr double offset = Config::TRANSFORMED_TILE_WIDTH / 2 - 10, sway = Config::TRANSFORMED_TILE_HEIGHT - 10;
    constexpr double tooNear = 10;
    const int orientation = target.x > assignedHero->node->x() ? 1 : -1;
    // The place lies on the far side of the target: with the hero at x 100 and the target at 300,
    // it is to the right of 300.
    double x = target.x + orientation * offset, y = target.y + 1;

    for (const Ref<Enemy>& enemy : enemies_) {
        const Point taken = enemy->getPosition();
        // Both distances must be below 10 for a clash: 4 across and 12 down leaves the place as it
        // is.
        if (!enemy->character || std::abs(x - taken.x) >= tooNear || std::abs(y - taken.y) >= tooNear) continue;
        x = std::trunc(x + orientation * std::round(Chance::between(0, offset)));
        const double down = std::round(Chance::between(-sway, sway));
        // A draw of zero would leave the height unchanged, so it becomes a step of 10.
        y += down == 0 ? tooNear : down;
    }
    return placeAt(std::round(x), std::round(y), orientation);
}

// --- Visits and reloads

void EnemiesManager::storeEnemies() {
    destroyAll(escaping_);
    // On a second call the current list holds only a friend's enemies. They are destroyed, and
    // those of home stay aside.
    if (std::exchange(areSetAside_, true)) return destroyAll(enemies_);
    oldEnemies_ = std::exchange(enemies_, {});
    for (const Ref<Enemy>& enemy : oldEnemies_) enemy->resetOnVillageDestroy();
}

void EnemiesManager::restoreEnemies() {
    areSetAside_ = false;
    // The current list is overwritten without destroying anybody, so storeEnemies must have
    // cleared the friend's enemies before.
    enemies_ = std::exchange(oldEnemies_, {});
    for (const Ref<Enemy>& enemy : Enemies(enemies_)) guarded([&] { enemy->recreate(); });
}

void EnemiesManager::destroyEnemies() {
    for (Enemies* list : {&enemies_, &oldEnemies_, &escaping_}) destroyAll(*list);
    areSetAside_ = false;
    spawningInProgress_.clear();
}

}  // namespace fern
