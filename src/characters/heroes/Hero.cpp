/*
 * Moves a figure over the map with a timeline of tweens on its node, one for each leg of a path,
 * and plays an idle clip when it has no work. A walk either ends with the arrived signal or, when
 * no path is found, with the figure's queue cancelled and no signal. Callers must listen to
 * arrived before they start a walk, because an empty path dispatches it on the spot.
 */
#include "characters/heroes/Hero.h"

#include <cmath>

#include "characters/heroes/HeroState.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RandomUtil.h"
#include "gui/widgets/GUIFloatingText.h"
#include "platform/run/Tween.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"
#include "world/tasks/QueueManager.h"

namespace fern {

using platform::Timeline;
using platform::Tween;

namespace {
constexpr int cannotBeReachedText = 3735;
constexpr double WALK_SPEED = 0.3;  // seconds for the length of a tile
}  // namespace

Hero::Hero(const std::string& symbolId, Type kind, std::string_view contentId, const Ref<lumencore::Material>& material)
    : Sprite(symbolId, material), type(kind), heroContentId(contentId) {
    node->touchEnabled = type == ENEMY;  // a tap on a worker is meant for what it stands in front of
}

std::string Hero::getDefaultAnimation() const { return type == ENEMY ? HeroState::ENEMY_STAND : HeroState::STAND; }

void Hero::setHidden(bool hidden) {
    isHidden_ = hidden;
    // Ending the hiding does not force the node to show, as followsMode still decides.
    node->setVisible(!hidden && followsMode(true));
}

void Hero::destroy() {
    // The tweens go first, so that none of them moves the node once the sprite is destroyed.
    Tween::killOf(node.get());
    idleAnimationIds = {};
    Sprite::destroy();
}

// --- Walking

void Hero::walkTo(const Tile& endTile, std::optional<Path> path) {
    if (!path) {
        if (!PathFinder::findPath(*getTile(), endTile)) return giveUpWalk(endTile);
        // The finder holds the result of its search, so the path is fetched right after the call
        // that found it.
        path = PathFinder::getPath();
    }
    if (path->empty()) return arrived.dispatch();
    setAnimation(HeroState::WALK);
    walkAlong(*path);
}

// The first point is the middle of the tile that it stands on, which would be a detour.
void Hero::walkAlong(const Path& path) {
    const Callback<> arrive = bind(this, [this] { arrived.dispatch(); });
    if (path.size() == 1) {
        // A lone point is the tile underfoot, which leaves no leg to walk; the arrival is then a
        // delayed call on the node instead of an empty timeline.
        Tween::delayedCall(0, arrive, node);
        return;
    }
    const Ref<Timeline> walk = Timeline::create({.ease = platform::Ease::linear, .onComplete = arrive});
    Point from = getPosition();
    for (const Point& to : std::span(path).subspan(1)) {
        // Longer legs take longer, so the pace stays even: a leg of two tile lengths lasts 2 * 0.3
        // = 0.6 seconds.
        const double seconds = distance(from, to) / Config::TILE_SIZE * WALK_SPEED;
        // Both x values are bound now, since from moves on with the loop, but the turn itself
        // waits until its leg starts.
        const Callback<> turn = bind(this, &Hero::correctOrientation, from.x, to.x);
        walk->append(
            Tween::to(node, seconds, {{"x", to.x}, {"y", to.y}}, {.ease = platform::Ease::linear, .onStart = turn}));
        from = to;
    }
}

// The clips look to the left.
void Hero::correctOrientation(double beforeX, double afterX) {
    // A leg straight up or down keeps the facing of the one before.
    if (afterX != beforeX) node->setScaleX(afterX > beforeX ? -1 : 1);
}

void Hero::giveUpWalk(const Tile& endTile) {
    showUnreachable(endTile.transformedCenter);
    const Ref<CommandList> work = G::queueMgr->listOf(this);
    if (!work) return;
    work->cancelQueue();
    if (!G::queueMgr->waitingList.empty()) work->attempExecute();  // no other worker may be left to take it
}

void Hero::showUnreachable(Point place) { GUIFloatingText::show(G::cnt->getLockit(cannotBeReachedText), place); }

// --- Passing the time

void Hero::playIdleAnimation() {
    const Ref<CommandList> work = G::queueMgr->listOf(this);
    if (idleAnimationIds.size() == 0 || !canPlay(HeroState::IDLE) || !work || !work->isIdle()) return;
    const Value entry = G::rndUtil->getRandomElement(idleAnimationIds);
    setAnimation(entry[0].toText(), entry[2].toInt());
    clip->addListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &Hero::stand));
}

void Hero::stand() { setAnimation(HeroState::STAND); }

}  // namespace fern
