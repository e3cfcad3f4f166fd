#include "quests/tutorial/steps/CameraStep.h"

#include "core/Config.h"
#include "core/G.h"
#include "world/camera/Camera.h"
#include "world/ObjectManager.h"

namespace fern {

void CameraStep::onStart() {
    const Value specific = getSpecific();
    const auto objects = G::objectMgr->getObjectTypeListById(specific[0].text(), specific[1].text());
    if (objects.empty()) throw Error("no object on the map with an id: " + specific[1].toText());
    const Point place = objects.front()->getPosition();
    G::camera->animateToAndNotify({place.x + specific[2].toReal() * Config::TRANSFORMED_TILE_WIDTH,
                                   place.y + specific[3].toReal() * Config::TRANSFORMED_TILE_HEIGHT},
                                  bind(this, &CameraStep::onCompleted));
}

}  // namespace fern
