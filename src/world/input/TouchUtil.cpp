#include "world/input/TouchUtil.h"

#include "core/G.h"
#include "world/input/UserInputManager.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

void TouchUtil::registerIn(const Ref<lumencore::Node>& node) {
    node->addListener("touchBegin", bind(node, &TouchUtil::touchStarted));
}

void TouchUtil::unregisterIn(const Ref<lumencore::Node>& node) {
    node->removeListener("touchBegin", bind(node, &TouchUtil::touchStarted));
}

void TouchUtil::touchStarted() {
    if (!movedObject) return;
    offset = movedObject->getMouseOffset();
    movingObject = true;
}

bool TouchUtil::swipeObject() {
    if (!movingObject || !movedObject || AbstractPlacementBehaviour::locked) return false;
    movedObject->duringMovement(offset);
    if (G::inputMgr->doEdgeScroll()) G::inputMgr->edgeScroll();
    return true;
}

}  // namespace fern
