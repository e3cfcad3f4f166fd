#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

// The valley as windows show it: a picture of sky, hills and meadow, with trees at its sides and room in the middle for
// what the window is about.
namespace fern {

struct Landscape {
    std::string_view picture = "view_day";  // framed; "page_day" fills a page. Both also by "_evening" and "_night"
    int variety = 0;                        // other trees and clouds, so that neighbours differ
};

Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape = {});
double horizonOf(const Rectangle& area);  // where the meadow begins

}  // namespace fern
