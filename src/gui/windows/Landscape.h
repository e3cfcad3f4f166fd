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
    int treesAside = 3;     // no more than so many stand on each of these sides
    bool clearSky = false;  // the clouds, too, leave the middle to a face and its words
};

Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape = {});

// The whole screen for a story that is read on with quick taps. Faces stand against its sky. Nothing stands between
// them, where bubbles would hide parts of it.
void addStoryStage(MobilePopupWindow& window);

// For a landscape in place of a page: all that lies below the title bar.
Rectangle getValley(const MobilePopupWindow& window);
// On the ground of a page, for whoever stands there.
void addMeadow(MobilePopupWindow& window, double top);

// Something that also stands on the map, by the name of its thumbnail.
void addThing(GUIContainer& parent, std::string_view thumbnail, Point foot, double scale);

double horizonOf(const Rectangle& area, std::string_view picture = "view_day");  // where the meadow begins

}  // namespace fern
