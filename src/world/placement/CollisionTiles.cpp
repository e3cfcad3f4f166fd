#include "world/placement/CollisionTiles.h"

#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "media/Layers.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

CollisionTiles::CollisionTiles()
    : red_(G::device->materialMgr->getMaterialTexSubConst(0, 0.6, 0.6)),
      green_(G::device->materialMgr->getMaterialTexSubConst(0.6, 0, 0.6)) {}

void CollisionTiles::setup(const std::vector<Point>& positions) {
    for (const Point& position : positions) {
        marks_.push_back(Clips::make("tile_collision"));
        marks_.back()->playAnimation("1");
        const Ref<Node> node = make<Node>();
        node->setPosition(position.x, position.y);
        node->addRenderable(marks_.back());
        holder_->addChild(node);
    }
}

void CollisionTiles::attachAtNode(const Node& node, const Ref<Clip>& clip) {
    G::layers->fxBackground->addChild(holder_);
    holder_->setPosition(node.x(), node.y());
    tinted_ = clip;
}

void CollisionTiles::setCollision(bool colliding) {
    if (tinted_) tinted_->material = colliding ? red_ : green_;
    if (std::exchange(colliding_, colliding) == colliding) return;
    for (const Ref<Clip>& mark : marks_) mark->playAnimation(colliding ? "2" : "1");
}

void CollisionTiles::clear() {
    holder_->detachFromParent();
    if (const Ref<Clip> clip = std::exchange(tinted_, nullptr))
        clip->material = G::device->materialMgr->materialBasicDefault;
}

}  // namespace fern
