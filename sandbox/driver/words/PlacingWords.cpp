/*
 * Moves objects on the map by touch, as a player's finger would, and tells what stands where.
 * "hold" presses an object until the placement code has it in hand; "carry" and "carry-near" then
 * drag that object, and raise an error when nothing is in hand. The object in hand is not kept
 * here but asked of AbstractPlacementBehaviour each time.
 */
#include "core/G.h"
#include "hud/ribbons/HudRibbon.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

constexpr int finger = 0;

// "COLUMN,ROW"
Ref<Tile> tileAt(Point coords) {
    const Ref<Tile> tile = G::getTile(int(coords.x), int(coords.y));
    if (!tile) throw Error("The map has no such tile.");
    return tile;
}

// A point of the screen at which a finger meets this node, as near to its foot as there is one.
Point gripOf(lumencore::Node& node) {
    // The search goes from the foot upwards in steps of 4, at most 196, since y shrinks towards
    // the top; a node that is hit only higher up counts as untouchable.
    for (int up = 0; up < 200; up += 4)
        if (node.getHitNode(node.derivedX(), node.derivedY() - up))
            return {double(node.derivedX()), double(node.derivedY() - up)};
    throw Error("It cannot be touched.");
}

void hold(Playground& playground, Line& line) {
    const Ref<Tile> tile = tileAt(line.takePoint("a tile"));
    if (!tile->collider) throw Error("Nothing stands there.");
    const Ref<WorldObject> object = tile->collider;
    // The grip is a point of the screen, so it may be sought only after the camera has moved.
    G::camera->setCenterPosition(tile->transformedCenter.x, tile->transformedCenter.y);
    playground.play(0.1);

    const Point grip = gripOf(*object->node);
    playground.application().touchDown(finger, grip.x, grip.y);
    // The finger stays down until this very object is in hand; letting go earlier would end the
    // press before the lift.
    if (!playground.playUntil([&] { return AbstractPlacementBehaviour::inHand() == object; }, 5))
        throw Error("It is not lifted.");
    playground.application().touchUp(finger, grip.x, grip.y);
    playground.play(0.5);
}

WorldObject& lifted() {
    if (!AbstractPlacementBehaviour::inHand()) throw Error("Nothing is being placed.");
    return *AbstractPlacementBehaviour::inHand();
}

void carryTo(Playground& playground, const Tile& tile) {
    const Point from = gripOf(*lifted().node);
    const Point foot = TransformationUtil::worldToStage(lifted().getPosition());
    const Point goal = TransformationUtil::worldToStage(tile.transformedCenter);

    constexpr int frames = 6;
    Point place = from;
    playground.application().touchDown(finger, from.x, from.y);
    for (int frame = 1; frame <= frames; ++frame) {
        // The finger holds the grip, yet the foot must reach the tile, so the finger moves by goal
        // minus foot. With the grip at 100,80, the foot at 100,100 and the goal at 160,130, each
        // of the 6 frames adds 10,5 and the finger ends at 160,110.
        place = {from.x + (goal.x - foot.x) * frame / frames, from.y + (goal.y - foot.y) * frame / frames};
        playground.application().touchMove(finger, place.x, place.y);
        playground.playFrame();
    }
    playground.application().touchUp(finger, place.x, place.y);
    playground.play(0.1);

    // The map scrolls below a finger that leaves the screen, so a player looks where it went, and drags on.
    if (isOnScreen(goal)) return;
    G::camera->setCenterPosition(tile.transformedCenter.x, tile.transformedCenter.y);
    playground.play(0.1);
    // Each further drag works out a new grip and a new goal, as the camera has moved; the drags
    // end once the object is over the tile.
    if (TransformationUtil::getTileUnderPoint(lifted().getCurrentPosition()).get() != &tile) carryTo(playground, tile);
}

void carry(Playground& playground, Line& line) { carryTo(playground, *tileAt(line.takePoint("a tile"))); }

// In a long game, luck may have put a box or a mound on the very tile.
void carryNear(Playground& playground, Line& line) {
    const Point wish = line.takePoint("a tile");
    const auto distanceOf = [&](const Tile& tile) {
        return distance(wish, {double(tile.coords.column), double(tile.coords.row)});
    };
    Ref<Tile> nearest;
    // Distances are compared strictly, so of two equally near tiles that fit, the first one found
    // stays.
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if ((!nearest || distanceOf(*tile) < distanceOf(*nearest)) && !lifted().isColliding(*tile)) nearest = tile;
    if (!nearest) throw Error("It fits nowhere.");
    carryTo(playground, *nearest);
}

// --- States

bool isInMode(Playground&, std::string_view name) {
    constexpr std::pair<std::string_view, GameState::Mode> modes[] = {
        {"normal", GameState::NORMAL_MODE}, {"build", GameState::BUILD_MODE},
        {"move", GameState::MOVE_MODE},     {"from-stash", GameState::PLACE_FROM_STASH_MODE},
        {"wand", GameState::WAND_MODE},     {"visit", GameState::FRIEND_VISIT_MODE},
        {"plant", GameState::PLANT_MODE},
    };
    for (const auto& [known, mode] : modes)
        if (known == name) return G::stateMgr->state() == mode;
    // A misspelt mode raises an error, where false would look like an honest answer.
    throw Error("There is no such mode.");
}

// "12,14=bench", or "12,14=" for no object
bool standsOn(Playground&, std::string_view detail) {
    const auto [place, id] = sidesOf(detail);
    Point coords;
    if (!readPoint(place, coords)) throw Error("\"" + std::string(place) + "\" is no tile.");
    const Ref<Tile> tile = tileAt(coords);
    return (tile->collider ? tile->collider->getId() : "") == id;
}

}  // namespace

extern const Words placingWords = {
    .lines =
        {
            {"hold", hold},
            {"carry", carry},
            {"carry-near", carryNear},
        },
    .states =
        {
            {"mode", isInMode},
            {"on", standsOn},
            {"ribbon", [](Playground&, std::string_view) { return bool(HudRibbon::getCurrentRibbon()); }},
        },
};

}  // namespace fern::sandbox
