#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

// The valley as windows show it: a picture of sky, hills and meadow, with trees at its sides and room in the middle for
// what the window is about.
namespace fern {

struct Landscape {
    // Framed; "page_day" fills a page. Both also by "_evening" and "_night". In "view_sky" the meadow begins further
    // down, so that the face of whoever stands there is seen against the sky.
    std::string_view picture = "view_day";
    int variety = 0;  // other trees and clouds, so that neighbours differ
};

Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape = {});
double horizonOf(const Rectangle& area, std::string_view picture = "view_day");  // where the meadow begins

}  // namespace fern
