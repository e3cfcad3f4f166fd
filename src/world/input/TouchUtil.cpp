/*
 * Drags the held object with the finger. touchStarted notes the grip and sets movingObject, and
 * swipeObject then moves the object on each call until touchEnded clears the flag.
 */
#include "world/input/TouchUtil.h"

#include "core/G.h"
#include "world/input/UserInputManager.h"
#include "world/placement/AbstractPlacementBehaviour.h"
#include "world/WorldObject.h"

namespace fern {

void TouchUtil::registerIn(const Ref<lumencore::Node>& node) {
    node->addListener("touchBegin", bind(node, &TouchUtil::touchStarted));
}

void TouchUtil::unregisterIn(const Ref<lumencore::Node>& node) {
    // Needs the same node and function as registerIn, so that the listener is found.
    node->removeListener("touchBegin", bind(node, &TouchUtil::touchStarted));
}

void TouchUtil::touchStarted() {
    const Ref<WorldObject> held = AbstractPlacementBehaviour::inHand();
    if (!held) return;
    offset = held->getMouseOffset();
    movingObject = true;
}

bool TouchUtil::swipeObject() {
    const Ref<WorldObject> held = AbstractPlacementBehaviour::inHand();
    if (!movingObject || !held || AbstractPlacementBehaviour::locked) return false;
    held->duringMovement(offset);
    if (G::inputMgr->doEdgeScroll()) G::inputMgr->edgeScroll();
    // Tells UserInputManager::swipe not to move the map with the same finger.
    return true;
}

}  // namespace fern
