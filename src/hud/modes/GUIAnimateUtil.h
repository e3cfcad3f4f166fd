#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// How the HUD pops things in.
struct GUIAnimateUtil {
    static void showObjectsUp(const std::vector<Ref<GUIContainer>>& objects);  // one shortly after the other
};

}  // namespace fern
