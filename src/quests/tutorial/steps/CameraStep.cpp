/*
 * Moves the camera to a place near the first object that matches class and id, and completes when
 * the camera reports back. The hero may be sent to the same place, but the step does not wait for
 * him.
 */
#include "quests/tutorial/steps/CameraStep.h"

#include "core/Config.h"
#include "core/G.h"
#include "economy/Player.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/tasks/CommandList.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

void CameraStep::onStart() {
    const Value specific = getSpecific();
    const auto objects = G::objectMgr->getObjectTypeListById(specific[0].text(), specific[1].text());
    if (objects.empty()) throw Error("no object on the map with an id: " + specific[1].toText());
    const Point object = objects.front()->getPosition();
    // The shift is in tile sizes along x and y, not in rows and columns: 2 and 0 means two tile
    // widths along x.
    const Point place{object.x + specific[2].toReal() * Config::TRANSFORMED_TILE_WIDTH,
                      object.y + specific[3].toReal() * Config::TRANSFORMED_TILE_HEIGHT};
    if (specific[4].isTrue() && G::player->commandList)
        G::player->commandList->add(make<WalkToTileCommand>(TransformationUtil::getTileUnderPoint(place)));
    G::camera->animateToAndNotify(place, bind(this, &CameraStep::onCompleted));
}

}  // namespace fern
