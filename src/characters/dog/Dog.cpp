/*
 * Runs a loop of callbacks: walkOn picks a tile and sends the avatar there, arrive either digs or
 * calls walkOn again, and finishDigging puts a mound on the tile and tells the server. The avatar
 * keeps a single follow-up, so a new walk or animation replaces what was to come next.
 * canDigAnother_ is spent with each mound and digAnotherMound restores it; until then the dog only
 * runs from goal to goal. goHome breaks the loop for good, since stayOrder_ is never cleared.
 */
#include "characters/dog/Dog.h"

#include "buildings/Building.h"
#include "buildings/plants/Growable.h"
#include "buildings/special/Mound.h"
#include "characters/dog/AnimalAvatar.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/log/Logger.h"
#include "link/ClientToServer.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "world/map/Tile.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"

namespace fern {

namespace {

// What it clears when no ground is free, the least missed first.
// clang-format off
constexpr std::string_view CUT_ORDER[] = {
    "grass", "different_grass", "alternative_grass", "rock_grass",
    "bush", "bush2", "bush3", "bush4", "bush5",
    "birch_small", "birch_medium", "spruce_small", "spruce_medium", "oak_small", "oak_medium",
    "roman_trash", "little_stone", "medium_stone", "big_stone",
    "mushroom", "mushroom1", "mushroom2",
    "white_herb", "red_herb", "blue_herb", "pink_herb", "yellow_herb",
    "spruce_large", "birch_large", "oak_large",
};
// clang-format on

Ref<Tile> anyOf(const std::vector<Tile*>& tiles) {
    return tiles.empty() ? nullptr : tiles[Chance::below(tiles.size())];
}

std::string inBraces(const TileCoords& tile) {
    return "{" + std::to_string(tile.column) + ", " + std::to_string(tile.row) + "}";
}

}  // namespace

Dog::Dog(Building& doghouse) : doghouse_(&doghouse), dogAvatar_(make<AnimalAvatar>()) {}
Dog::~Dog() = default;

void Dog::init(std::optional<TileCoords> position, bool returnHome) {
    dogPosition_ = position.value_or(doghouse_.lock()->getAnchor());
    dogAvatar_->init(dogPosition_);
    if (returnHome) return goHome();

    dogPosition_ = {dogPosition_.row + 1, dogPosition_.column + 1};  // it stands on this tile's top corner
    // At the edge of the map the next tile would lie outside it.
    dogPosition_.clampCoordsToMap();
    canDigAnother_ = true;
    walkOn();
}

Point Dog::getPosition() const { return {double(dogAvatar_->node->x()), double(dogAvatar_->node->y())}; }

void Dog::destroy() {
    releaseTile();
    ignoreTiles_.clear();
    dogAvatar_->destroy();
}

// --- Running about

Ref<Tile> Dog::chooseDestination() const {
    // Tiles fit for a mound come first, then a plant to clear, then open ground. A plant is
    // considered only while no mound is seen on a tile that can be reached as far as the dog
    // knows.
    std::vector<Tile*> toDig, toWander;
    bool seesMound = false;
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) {
            if (isIgnored(tile->coords)) continue;
            seesMound = seesMound || refCast<Mound>(tile->collider);
            if (tile->moundCanBeDigged())
                toDig.push_back(tile.get());
            else if (!tile->isFogged() && !tile->storesBuilding() && !tile->isLake())
                toWander.push_back(tile.get());
        }
    if (!toDig.empty()) return anyOf(toDig);
    const Ref<Tile> overgrown = seesMound ? nullptr : findGrowableToClear();
    return overgrown ? overgrown : anyOf(toWander);
}

// The anchor is checked here while walkOn bans the coordinates of the tile, so the two must agree
// for the ban to hold.
Ref<Tile> Dog::findGrowableToClear() const {
    for (const std::string_view id : CUT_ORDER)
        for (const Ref<WorldObject>& growable : G::objectMgr->getObjectTypeListById(ObjectType::GROWABLE, id))
            if (!isIgnored(growable->getAnchor())) return growable->getTile();
    return {};
}

void Dog::walkOn() {
    if (stayOrder_) return;
    // A goal without a path joins ignoreTiles_, which chooseDestination passes over, so the loop
    // runs out of goals instead of trying the same one again.
    while ((destinationTile_ = chooseDestination())) {
        const TileCoords& goal = destinationTile_->coords;
        if (dogAvatar_->followPath(goal, bind(this, &Dog::arrive), dogPosition_)) return;
        Logger::debug("Dog can't find path from " + inBraces(dogPosition_) + " to " + inBraces(goal) + "... ignoring");
        ignoreTiles_.insert({goal.column, goal.row});
    }
    // The player may yet open a way.
    ignoreTiles_.clear();
    // The pause of one animation keeps walkOn from calling itself without end when there is
    // nowhere to go.
    dogAvatar_->setStayAnimation(bind(this, &Dog::walkOn));
}

void Dog::arrive() {
    const Tile& tile = *destinationTile_;
    dogPosition_ = tile.coords;
    if (!canDigAnother_ || !(tile.moundCanBeDigged() || refCast<Growable>(tile.collider))) return walkOn();
    reserveTile();
    dogAvatar_->setJoyAnimation(bind(this, &Dog::beginDigging));
    G::sndEffectMgr->playEffect("dog_dig_hole");
}

// --- Digging

void Dog::reserveTile() { destinationTile_->collides = destinationTile_->isTemp = true; }

void Dog::releaseTile() {
    // Does nothing unless the tile is still reserved, so destroy and goHome may call it at any
    // moment.
    if (!destinationTile_ || !std::exchange(destinationTile_->isTemp, false)) return;
    // The tile blocks the way again only if something stands on it by now.
    destinationTile_->collides = bool(destinationTile_->collider);
    PathFinder::cleanMap();
}

void Dog::beginDigging() {
    reserveTile();  // a plant that was cleared meanwhile has freed it
    dogAvatar_->setDigAnimation(dogPosition_, bind(this, &Dog::finishDigging));
}

void Dog::finishDigging() {
    // The plant has to go before the collider is tested below, or the dog would take it for
    // something the player has placed.
    if (const auto growable = refCast<Growable>(destinationTile_->collider)) growable->destroy();
    releaseTile();
    if (destinationTile_->collider) return walkOn();  // the player was quicker

    G::c2s->moundDig(dogPosition_);
    Mound::createFromSaved(dogPosition_.column, dogPosition_.row);
    canDigAnother_ = false;
    dogAvatar_->setJoyAnimation(bind(this, [this] { dogAvatar_->setStayAnimation(bind(this, &Dog::walkOn)); }));
}

// --- Home

void Dog::goHome() {
    G::playerState.set("remaining_mounds", 0);
    stayOrder_ = true;
    // A dig that is broken off here never reaches finishDigging, so the tile would stay blocked.
    releaseTile();
    // Without a way home the dog counts as arrived at once, so those who wait for dogInHouse still
    // hear of it.
    if (!dogAvatar_->followPath(doghouse_.lock()->getAnchor(), bind(this, &Dog::arrivedHome), dogPosition_))
        arrivedHome();
}

void Dog::arrivedHome() {
    dogAvatar_->setStayAnimation();
    dogInHouse.dispatch();
}

}  // namespace fern
