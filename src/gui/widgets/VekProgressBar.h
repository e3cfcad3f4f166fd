#pragma once

#include "gui/widgets/GUIProgressBar.h"

namespace fern {

// Where buildings get the bars that stand above them. The bars are drawn in the scene, so that they move with the map.
struct VekProgressBar {
    static Ref<GUIProgressBar> getProgressBar(std::string_view style, double width, double height, double value = 0,
                                              double min = 0, double max = 100, std::string_view text = {}) {
        return make<GUIProgressBar>(style, width, height, value, min, max, text);
    }
};

}  // namespace fern
