/*
 * Moves the dog's node along a path as a chain of tweens, one for each step, or plays a single
 * animation on the spot. It remembers one follow-up for an animation, which a new animation
 * overwrites and stop drops; a walk carries its own completion in the timeline.
 */
#include "characters/dog/AnimalAvatar.h"

#include "characters/heroes/HeroState.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"

namespace fern {

using platform::Tween;

namespace {

Point topCornerOf(int column, int row) {
    return TransformationUtil::tileToWorld({double(column) * Config::TILE_SIZE, double(row) * Config::TILE_SIZE});
}

}  // namespace

AnimalAvatar::AnimalAvatar() : clip_(Clips::make("dog")) {
    clip_->addListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &AnimalAvatar::onAnimationFinished));
    node->touchEnabled = false;  // or it would swallow the taps on its own mounds
    node->addRenderable(clip_);
    G::layers->object->addChild(node);
}

void AnimalAvatar::init(const TileCoords& tile) {
    // The bottom corner of a tile is the top corner of the tile one column and one row further on.
    const Point corner = topCornerOf(tile.column + 1, tile.row + 1);
    node->setPosition(corner.x, corner.y);
}

void AnimalAvatar::destroy() {
    stop();
    node->detachFromParent();
}

void AnimalAvatar::stop() {
    animationCompletedAction_ = nullptr;
    placeAfterAnimation_.reset();
    Tween::killOf(node.get());
}

// --- Walking

bool AnimalAvatar::followPath(const TileCoords& destination, const Callback<>& completion, const TileCoords& start) {
    // Comes before the search, so the former walk and follow-up are gone even when this returns
    // false.
    stop();
    const Ref<Tile> first = G::getTileByCoords(start), last = G::getTileByCoords(destination);
    const auto path = first && last ? PathFinder::getDogPath(*first, *last) : std::nullopt;
    if (!path || path->empty()) return false;

    // The setting is used as the duration of a step, so a larger value makes a slower dog.
    const double secondsPerStep = G::cnt->getParameter("dog_speed").toReal();
    const auto walk = platform::Timeline::create({.onComplete = completion});
    // The walk sets out from where the figure really is, while the path was searched from the
    // start tile.
    Point from{double(node->x()), double(node->y())};
    for (const Point& to : *path) {
        walk->append(
            Tween::to(node, secondsPerStep, {{"x", to.x}, {"y", to.y}},
                      {.ease = platform::Ease::linear, .onStart = bind(this, &AnimalAvatar::beginStep, from, to)}));
        from = to;
    }
    return true;
}

// The picture for upwards looks to the right, that for downwards to the left.
void AnimalAvatar::beginStep(Point from, Point to) {
    // A step from (100, 50) to (132, 34) goes up and right, so the picture stays as it is. One to
    // (132, 66) goes down and right, so the picture is mirrored.
    const bool goesUp = to.y < from.y, goesLeft = to.x < from.x;
    node->setScaleX(goesUp == goesLeft ? -1 : 1);
    clip_->playAnimation(goesUp ? HeroState::WALK_UPWARDS : HeroState::WALK_DOWNWARDS);
}

// --- On the spot

void AnimalAvatar::setJoyAnimation(const Callback<>& next) { playOnce(HeroState::JOY, next); }
void AnimalAvatar::setStayAnimation(const Callback<>& next) { playOnce(HeroState::STAY, next); }

void AnimalAvatar::setDigAnimation(const TileCoords& tile, const Callback<>& next) {
    playOnce(HeroState::DOG_DIG, next);
    placeAfterAnimation_ = topCornerOf(tile.column + 1, tile.row);
}

void AnimalAvatar::playOnce(const char* animation, const Callback<>& next) {
    // Undoes the mirroring that the last step may have left.
    node->setScaleX(1);
    clip_->playAnimation(animation, 0, 1, true);
    animationCompletedAction_ = next;
}

void AnimalAvatar::onAnimationFinished() {
    if (const auto place = std::exchange(placeAfterAnimation_, std::nullopt)) node->setPosition(place->x, place->y);
    // Emptied before the call, because the follow-up may set the next one: the dog's joy leads to
    // its stay in this way.
    std::exchange(animationCompletedAction_, nullptr)();
}

}  // namespace fern
