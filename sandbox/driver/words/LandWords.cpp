/*
 * Answers a script's questions about plots of land, their guards and enemies, and moves the camera
 * to a tile. Each state splits its detail into a name and a wanted value and compares the value as
 * text; an unknown land raises an error instead of being false.
 */
#include "characters/enemies/DefaultEnemy.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/land/SingleExpansion.h"
#include "core/G.h"
#include "sandbox/driver/Words.h"
#include "world/camera/Camera.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"

namespace fern::sandbox {

namespace {

Ref<SingleExpansion> landNamed(std::string_view id) {
    if (const auto land = G::mapBuilder->expansions->getExpansion(id)) return land;
    throw Error("There is no such land.");
}

// "exp_13=locked", "=for-sale", "=free", or the health of its guards
bool isLandSo(Playground&, std::string_view detail) {
    const auto [id, wanted] = sidesOf(detail);
    const Ref<SingleExpansion> land = landNamed(id);
    // Guards outrank the lock: while a formation stands, only its health matches, so
    // "exp_13=locked" is false.
    if (land->enemyFormation) return wanted == std::to_string(land->enemyFormation->fightComponent->healthLeft());
    if (land->isUnlocked()) return wanted == "free";
    return wanted == (land->getLockObj().isObject() ? "locked" : "for-sale");
}

bool hasGuards(Playground&, std::string_view detail) {
    const auto [id, wanted] = sidesOf(detail);
    const Ref<EnemiesFormation> formation = landNamed(id)->enemyFormation;
    return wanted == std::to_string(formation ? formation->figures().size() : 0);
}

// "turtle=4", the health of the first; 0 when there is none
bool hasEnemy(Playground&, std::string_view detail) {
    const auto [type, wanted] = sidesOf(detail);
    const auto enemies = G::enemiesMgr->getEnemiesByType(type);
    if (enemies.empty()) return wanted == "0";
    // A DefaultEnemy is asked for its health; for other enemies the entry in enemyState is read.
    // Value turns both into text alike.
    const auto fought = refCast<DefaultEnemy>(enemies.front());
    return wanted == (fought ? Value(fought->health()) : enemies.front()->enemyState["current_health"]).toText();
}

void lookAt(Playground& playground, Line& line) {
    const Point tile = line.takePoint("a tile");
    // The point has the column first, then the row: "12,14" is column 12, row 14.
    const Point place = TransformationUtil::tileCoordsToWorld({.row = int(tile.y), .column = int(tile.x)});
    G::camera->setCenterPosition(place.x, place.y);
    playground.playFrame();
}

}  // namespace

extern const Words landWords = {
    .lines = {{"look-at", lookAt}},
    .states = {{"land", isLandSo}, {"guards", hasGuards}, {"enemy", hasEnemy}},
};

}  // namespace fern::sandbox
