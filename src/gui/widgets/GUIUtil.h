#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placing and fitting widgets.
class GUIUtil {
public:
    // A scale of 1 leaves the child's own; the rotation is in degrees. Afterwards the child hears "added".
    static void addTo(GUIContainer& parent, const Ref<GUIContainer>& child, double x, double y, double scaleX = 1,
                      double scaleY = 1, double rotation = 0);
    // One scale for both sides, with which it fits into the box.
    static void scaleToFit(GUIContainer& container, int maxWidth, int maxHeight, bool allowEnlargement = false);
};

}  // namespace fern
