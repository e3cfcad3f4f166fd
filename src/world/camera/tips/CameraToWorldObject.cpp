/*
 * Gathers the matching objects from the tiles when the tip is created, each with its callback for
 * the arrival. When it plays, it ranks those that still exist, puts the arrow on the best and
 * flies there. Being in sight counts for more than being near, and sight is judged by what a
 * finger would hit on the layers at that moment.
 */
#include "world/camera/tips/CameraToWorldObject.h"

#include <limits>

#include "core/Config.h"
#include "core/G.h"
#include "core/machine/DFA.h"
#include "gui/windows/AskingWindow.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "media/Layers.h"
#include "social/VisitManager.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

Point placeOf(const WorldObject& object) { return TransformationUtil::tileCoordsToWorld(object.getAnchor()); }

// The place is the foot of the object and y grows downwards: with the foot at 500 and a height of
// 80, the middle is at 460.
Point middleOf(const WorldObject& object) { return {placeOf(object).x, placeOf(object).y - object.getHeight() / 2}; }

enum class Sight { itself, nothing, covered };

Sight sightAt(const WorldObject& object, Point place) {
    const Point onStage = TransformationUtil::worldToStage(place);
    // From the top layer down; the first one that is hit decides.
    for (const auto& layer : {G::layers->indicator, G::layers->expansionSigns, G::layers->object, G::layers->paths}) {
        const lumencore::Node* hit = layer->getHitNode(onStage.x, onStage.y);
        if (!hit) continue;
        while (hit->parent() != layer.get()) hit = hit->parent();
        // What grows on a field has a node of its own, at the same place.
        const bool isItself = (hit->x() == object.node->x() && hit->y() == object.node->y()) ||
                              (object.hudIndicator && hit == object.hudIndicator->node.get());
        if (isItself) return Sight::itself;
        // In the object layer a smaller y is further back. For an object at 340, a hit at 300 lies
        // behind it and hides nothing, while one at 360 covers it.
        const bool isBelow = layer == G::layers->paths || (layer == G::layers->object && hit->y() < object.node->y());
        return isBelow ? Sight::nothing : Sight::covered;
    }
    return Sight::nothing;
}

// A finger on the middle of its picture meets the object or its sign, and nothing hides its foot.
bool isInSight(const WorldObject& object) {
    // The foot is tested a quarter of a tile to the left and to the right.
    constexpr double aside = Config::TRANSFORMED_TILE_WIDTH / 4.0;
    const Point foot = placeOf(object);
    return sightAt(object, middleOf(object)) == Sight::itself &&
           sightAt(object, {foot.x - aside, foot.y}) != Sight::covered &&
           sightAt(object, {foot.x + aside, foot.y}) != Sight::covered;
}

}  // namespace

// Not done in the constructor, where the virtual calls would not yet reach the filter and
// arrivalAction of the derived class. An object that collides on several tiles is listed for each,
// which does no harm, as play skips an equal rank.
void CameraToWorldObject::created() {
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (const Ref<WorldObject>& object = tile->collider; object && acceptsId(object->id) && filter(*object))
                candidates_.push_back({object, arrivalAction(*object)});
}

bool CameraToWorldObject::acceptsStateOf(const WorldObject& object) const {
    // An object without a state machine counts as "empty", so a list has to name that state to
    // accept it.
    return acceptsState(object.dfa ? object.dfa->getCurrentState() : "empty");
}

void CameraToWorldObject::play() {
    Ref<WorldObject> target;
    Callback<> onArrival;
    // Pairs compare their first parts first: {false, 900} in sight beats {true, 100} hidden. The
    // start is the worst rank, so a hidden object can still win if there is no better.
    std::pair<bool, double> best{true, std::numeric_limits<double>::infinity()};  // the hidden come last
    for (const Candidate& candidate : candidates_) {
        const Ref<WorldObject> object = candidate.object.lock();
        // An object can be destroyed while something still refers to it.
        if (!object || object->destroyed()) continue;
        const std::pair rank{!isInSight(*object), distanceFromView(placeOf(*object))};
        if (rank >= best) continue;
        best = rank;
        target = object;
        onArrival = candidate.onArrival;
    }
    if (!target) return;

    const Point point = middleOf(*target);
    G::showArrow->showArrowOnGameObject(*target);
    if (!onArrival) return G::camera->animateTo(point);
    // Who has opened a window on the way is busy with that, and who has set out for a friend leaves this behind.
    const auto arrive = [object = target.get(), onArrival, asked = AskingWindow::present()] {
        if (!object->destroyed() && asked.isAlone() && !G::visitMgr->loadingVillage) onArrival();
    };
    G::camera->animateToAndNotify(point, bind(target, arrive));
}

}  // namespace fern
