#include "world/camera/tips/CameraToWorldObject.h"

#include <limits>

#include "core/G.h"
#include "core/machine/DFA.h"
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
    double nearest = std::numeric_limits<double>::infinity();
    for (const Candidate& candidate : candidates_) {
        const Ref<WorldObject> object = candidate.object.lock();
        if (!object || object->destroyed()) continue;
        if (const double distance = distanceFromView(placeOf(*object)); distance < nearest) {
            nearest = distance;
            target = object;
            onArrival = candidate.onArrival;
        }
    }
    if (!target) return;

    const Point point{placeOf(*target).x, placeOf(*target).y - target->getHeight() / 2};
    G::showArrow->showArrowOnGameObject(*target);
    if (!onArrival) return G::camera->animateTo(point);
    G::camera->animateToAndNotify(point, bind(target, [object = target.get(), onArrival] {
                                      if (!object->destroyed()) onArrival();
                                  }));
}

}  // namespace fern
