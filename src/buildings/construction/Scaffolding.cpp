/*
 * Builds the scaffolding from the attachment points of a building's clip and shows it stage by
 * stage. Floor tiles lie in one holder node, props and sets in another, so that each goes to its
 * own map layer. build fills the holders, moveTo carries them between the map and the player's
 * hand, and showStage passes the stage to each set. When the building is raised, surround hands
 * the sets over to its node and takes the holders off the map.
 */
#include "buildings/construction/Scaffolding.h"

#include "buildings/Look.h"
#include "core/G.h"
#include "lumencore/clips/MetaNodes.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "media/Layers.h"

namespace fern {

using lumencore::Clip;
using lumencore::MetaNode;
using lumencore::Node;

namespace {

constexpr const char* cloudName = "fx_cloud_scaffolding";  // of the clip, and of its point in a set

Ref<Node> nodeAt(const MetaNode& point, const Ref<Clip>& clip) {
    const Ref<Node> node = make<Node>();
    node->touchEnabled = false;  // taps are for the building
    node->setPosition(point.x, point.y);
    node->addRenderable(clip);
    return node;
}

// Takes the digits that follow the prefix and drops leading zeros: "prop07" gives "7". A name
// without digits there gives "0", and the caller must have checked the prefix.
std::string numberAfter(std::string_view prefix, const std::string& name) {
    return std::to_string(std::atoi(name.c_str() + prefix.size()));
}

}  // namespace

// A stage that has just been reached comes with a cloud of dust.
class Scaffolding::Set : public Object {
public:
    // The clip member is declared before the node, so it is ready when nodeAt uses it. The cloud
    // and its node have default initializers, which run before this body.
    Set(const MetaNode& point, const std::string& type) : clip(Clips::make(type)), node(nodeAt(point, clip)) {
        cloudNode_->addRenderable(cloud_);
    }

    const Ref<Clip> clip;
    const Ref<Node> node;

    void playStep(int stage, bool animated) {
        // Stages count from 0 but animations are named from 1, so stage 0 plays "1".
        animation_ = std::to_string(stage + 1);
        animated_ = animated;
        // A cloud left from the previous stage must not stay over the new one.
        cloudNode_->detachFromParent();
        clip->playAnimation(animation_);
        // The stage is kept in members, so if another step is asked for before the clip has
        // loaded, show uses the latest one.
        clip->callAfterLoad(bind(this, &Set::show));
    }

private:
    void show() {
        // Without animation the clip goes straight to its last frame, as in frame 11 of 12. The
        // lower bound keeps the index at 0 when there are no frames.
        if (!animated_) return clip->playAnimation(animation_, std::max(clip->totalFrames() - 1, 0), 0);
        clip->playAnimation(animation_, 0, 1);
        // The cloud goes to the first point that bears its name; a stage without such a point gets
        // none.
        for (const MetaNode& point : metaNodes(*clip))
            if (point.name == cloudName) {
                Clips::putAt(*cloudNode_, point);
                node->addChild(cloudNode_);
                return cloud_->playAnimation("1", 0, 1);
            }
    }

    const Ref<Clip> cloud_ = Clips::make(cloudName);
    const Ref<Node> cloudNode_ = make<Node>();
    std::string animation_;
    bool animated_ = false;
};

Scaffolding::Scaffolding() { scaffoldingFloor_->touchEnabled = scaffoldings_->touchEnabled = false; }
Scaffolding::~Scaffolding() = default;

// Points with other names are skipped. Each clip made here also goes into clips_, or showCollision
// would leave it untinted.
void Scaffolding::build(const Clip& buildingClip) {
    for (const MetaNode& point : metaNodes(buildingClip)) {
        if (point.name == "tile") {
            addPiece(*scaffoldingFloor_, point, "scaffolding_floor");
        } else if (point.name.starts_with("prop")) {
            addPiece(*scaffoldings_, point, "scaffolding_props_" + numberAfter("prop", point.name));
        } else if (point.name.starts_with("set")) {
            sets_.push_back(make<Set>(point, "scaffolding" + numberAfter("set", point.name)));
            scaffoldings_->addChild(sets_.back()->node);
            clips_.push_back(sets_.back()->clip);
        }
    }
}

void Scaffolding::addPiece(Node& holder, const MetaNode& point, const std::string& clip) {
    clips_.push_back(Look{clip}.clip());
    holder.addChild(nodeAt(point, clips_.back()));
}

void Scaffolding::addToMap() {
    G::layers->paths->addChild(scaffoldingFloor_);
    G::layers->object->addChild(scaffoldings_);
}

void Scaffolding::moveTo(Point place, bool isInHand) {
    constexpr double lift = 37;
    for (const auto& [node, layer] :
         {std::pair(scaffoldingFloor_, G::layers->paths), {scaffoldings_, G::layers->object}}) {
        // Smaller y is higher on the screen: a site at y 100 is drawn at 63 while it is in the
        // hand.
        node->setPosition(place.x, place.y - (isInHand ? lift : 0));
        // A holder that is not on the map only takes the new position; it must not be put on a
        // layer by a move.
        if (!node->parent()) continue;
        node->detachFromParent();
        (isInHand ? G::layers->move : layer)->addChild(node);
    }
}

void Scaffolding::showCollision(bool colliding) {
    // This is called every frame while the site is carried, so the materials are touched only when
    // the answer changes.
    if (std::exchange(colliding_, colliding) == colliding) return;
    lumencore::MaterialManager& materials = *G::device->materialMgr;
    const Ref<lumencore::Material> material =
        colliding ? Ref<lumencore::Material>(materials.getMaterialTexSubConst(0, 0.28, 0.25))
                  : materials.materialBasicDefault;
    for (const Ref<Clip>& clip : clips_) clip->material = material;
}

void Scaffolding::showStage(int stage, bool animated) {
    for (const Ref<Set>& set : sets_) set->playStep(stage, animated);
}

void Scaffolding::surround(Node& buildingNode) {
    // The sets must leave the scaffolding's own holder before the building's node takes them.
    remove();
    for (const Ref<Set>& set : sets_) buildingNode.addChild(set->node);
}

void Scaffolding::remove() {
    scaffoldingFloor_->detachFromParent();
    scaffoldings_->detachFromParent();
    for (const Ref<Set>& set : sets_) set->node->detachFromParent();
}

// Positions are relative to the floor's holder. The tiles stay its children after remove, so this
// still works once surround has taken the floor off the map.
std::vector<Point> Scaffolding::floorTiles() const {
    std::vector<Point> tiles;
    for (int i = 0; i < scaffoldingFloor_->numChildren(); ++i) {
        const Node& tile = *scaffoldingFloor_->getChild(i);
        tiles.push_back({double(tile.x()), double(tile.y())});
    }
    return tiles;
}

}  // namespace fern
