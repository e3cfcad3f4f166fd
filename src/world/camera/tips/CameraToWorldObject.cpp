#include "world/camera/tips/CameraToWorldObject.h"

#include <limits>

#include "core/G.h"
#include "core/machine/DFA.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "media/Layers.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

Point placeOf(const WorldObject& object) {
    return TransformationUtil::tileCoordsToWorld(object.getAnchor().row, object.getAnchor().column);
}

Point middleOf(const WorldObject& object) { return {placeOf(object).x, placeOf(object).y - object.getHeight() / 2}; }

// A finger on the middle of its picture meets the object or its sign, and nothing before them.
bool isInSight(const WorldObject& object) {
    const Point place = TransformationUtil::worldToStage(middleOf(object));
    for (const auto& layer : {G::layers->indicator, G::layers->expansionSigns, G::layers->object, G::layers->paths}) {
        const lumencore::Node* hit = layer->getHitNode(place.x, place.y);
        if (!hit) continue;
        while (hit->parent() != layer.get()) hit = hit->parent();
        // What grows on a field has a node of its own, at the same place.
        return (hit->x() == object.node->x() && hit->y() == object.node->y()) ||
               (object.hudIndicator && hit == object.hudIndicator->node.get());
    }
    return false;
}

}  // namespace

void CameraToWorldObject::created() {
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (const Ref<WorldObject>& object = tile->collider; object && acceptsId(object->id) && filter(*object))
                candidates_.push_back({object, arrivalAction(*object)});
}

bool CameraToWorldObject::acceptsStateOf(const WorldObject& object) const {
    return acceptsState(object.dfa ? object.dfa->getCurrentState() : "empty");
}

void CameraToWorldObject::play() {
    Ref<WorldObject> target;
    Callback<> onArrival;
    std::pair<bool, double> best{true, std::numeric_limits<double>::infinity()};  // the hidden come last
    for (const Candidate& candidate : candidates_) {
        const Ref<WorldObject> object = candidate.object.lock();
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
    G::camera->animateToAndNotify(point, bind(target, [object = target.get(), onArrival] {
                                      if (!object->destroyed()) onArrival();
                                  }));
}

}  // namespace fern
