/*
 * Shows under a carried object which of its tiles are taken, and tints the object to match. setup
 * makes one mark for each base position, all children of one holder, so updatePosition moves them
 * together. attachAtNode puts the holder on the map and remembers the clip and node that
 * setCollision tints and fades, until clear restores them.
 */
#include "world/placement/CollisionTiles.h"

#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

namespace {
constexpr int overThePaths = 10000;  // so much lower than its marks the holder stands, as its layer is sorted by place
}

CollisionTiles::CollisionTiles()
    : red_(G::device->materialMgr->getMaterialTexSubConst(0, 0.3, 0.28)),
      green_(G::device->materialMgr->getMaterialTexSubConst(0.24, 0, 0.24)) {
    holder_->touchEnabled = false;
}

void CollisionTiles::setup(const std::vector<Point>& positions) {
    for (const Point& position : positions) {
        const Mark& mark = marks_.emplace_back(make<Node>(), Clips::make("tile_collision"));
        mark.clip->playAnimation("1");
        // The holder is moved down by as much, so the two cancel out: a mark at 20 under an object
        // at 500 gets -9980 + 10500 = 520.
        mark.node->setPosition(position.x, position.y - overThePaths);
        mark.node->addRenderable(mark.clip);
        holder_->addChild(mark.node);
    }
}

void CollisionTiles::attachAtNode(const Ref<Node>& node, const Ref<Clip>& clip) {
    G::layers->paths->addChild(holder_);
    updatePosition({double(node->x()), double(node->y())});
    node_ = node;
    tinted_ = clip;
}

void CollisionTiles::updatePosition(Point point) { holder_->setPosition(point.x, point.y + overThePaths); }

void CollisionTiles::setCollision(bool colliding) {
    if (tinted_) {
        tinted_->material = colliding ? red_ : green_;
        node_->setAlpha(colliding ? 0.6 : 1);
    }
    for (Mark& mark : marks_) {
        const Point place{double(holder_->x() + mark.node->x()), double(holder_->y() + mark.node->y())};
        // Without clamping, a place off the map can give no tile, which counts as taken below.
        const Ref<Tile> tile = TransformationUtil::getTileUnderPoint(place, false);
        // When the object as a whole fits, no mark shows as taken, whatever its tile says.
        const bool taken = colliding && (!tile || tile->collides);
        // The animation is started only on a change, not anew every frame.
        if (std::exchange(mark.isTaken, taken) != taken) mark.clip->playAnimation(taken ? "2" : "1");
    }
}

void CollisionTiles::clear() {
    holder_->detachFromParent();
    // The exchange makes a second call leave material and alpha alone.
    if (const Ref<Clip> clip = std::exchange(tinted_, nullptr)) {
        clip->material = G::device->materialMgr->materialBasicDefault;
        node_->setAlpha(1);
    }
}

}  // namespace fern
