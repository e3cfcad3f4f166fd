#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

// The valley as windows show it: a picture of sky, hills and meadow, with trees at its sides and room in the middle for
// what the window is about.
namespace fern {

class MobilePopupWindow;

enum class Trees { both, left, none };  // a card may need a side for itself

struct Landscape {
    // Framed; "page_day" fills a page, and both have a twin in the evening. In "view_sky" the meadow begins further
    // down, so that the face of whoever stands there is seen against the sky.
    std::string_view picture = "view_day";
    int variety = 0;  // other trees and clouds, so that neighbours differ
    Trees trees = Trees::both;
    int treesAside = 3;     // at most, on each of these sides
    bool clearSky = false;  // the clouds, too, leave the middle to a face and its words
    bool isStage = false;   // the meadow begins further down, behind the shoulders of who stands there
};

Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape = {});

// For a landscape in place of a page: all that lies below the title bar.
Rectangle getValley(const MobilePopupWindow& window);
// On the ground of a page, for whoever stands there.
void addMeadow(MobilePopupWindow& window, double top);

double horizonOf(const Rectangle& area, std::string_view picture = "view_day");  // where the meadow begins

}  // namespace fern
