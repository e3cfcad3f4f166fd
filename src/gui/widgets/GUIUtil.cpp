/*
 * Puts a child into a parent at a given place, and scales a container to a box; it keeps no state.
 */
#include "gui/widgets/GUIUtil.h"

#include <algorithm>

namespace fern {

void GUIUtil::addTo(GUIContainer& parent, const Ref<GUIContainer>& child, double x, double y, double scaleX,
                    double scaleY, double rotation) {
    child->setPosition(x, y);
    if (scaleX != 1) child->setScaleX(scaleX);
    if (scaleY != 1) child->setScaleY(scaleY);
    parent.addChild(child);
    child->setRotation(rotation);
    child->node->dispatch(GUIContainer::ADDED);
}

void GUIUtil::scaleToFit(GUIContainer& container, int maxWidth, int maxHeight, bool allowEnlargement) {
    container.setScale(1);
    const double width = container.localWidth(), height = container.localHeight();
    // Nothing to measure: the scale stays at 1, and the division below is spared a zero.
    if (width <= 0 || height <= 0) return;
    // The tighter side decides: 200 by 50 in a box of 100 by 100 gives min(0.5, 2) = 0.5.
    const double scale = std::min(maxWidth / width, maxHeight / height);
    if (scale < 1 || allowEnlargement) container.setScale(scale);
}

}  // namespace fern
