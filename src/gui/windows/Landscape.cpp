#include "gui/windows/Landscape.h"

#include <algorithm>

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr const char* trees[] = {"spruce", "oak", "birch", "poplar", "maple", "pine"};
constexpr const char* clouds[] = {"cloud_1_white", "cloud_2_white", "cloud_3_white"};

constexpr double frame = 6;  // around a picture

template<std::size_t count>
const char* pick(const char* const (&names)[count], int index) {
    return names[std::size_t(index) % count];
}

// The further out they stand, the nearer they are.
void addTrees(GUIContainer& group, const Rectangle& area, double horizon, const Landscape& landscape) {
    const int count = std::min(std::max(int(area.width / 220), 1), landscape.treesAside);
    const double size = std::clamp(area.height * 0.32 / 112, 0.5, 1.25);
    for (const int side : {-1, 1}) {
        if (landscape.trees == Trees::none || (side > 0 && landscape.trees == Trees::left)) continue;
        for (int i = count - 1; i >= 0; --i) {
            const double scale = size * (1 - 0.13 * i), inwards = frame + (62 + 96 * i) * size;
            const double x = side < 0 ? area.x + inwards : area.right() - inwards;
            const double foot = horizon + (26 - 7 * i) * size;
            group.add(GUIAssets::getImage(pick(trees, landscape.variety + i + (side < 0 ? 0 : 3)), "thumbnails/"),
                      {x, foot - 56 * scale, scale});
        }
    }
}

void addClouds(GUIContainer& group, const Rectangle& area, double horizon, const Landscape& landscape, double aside) {
    const int variety = landscape.variety;
    const double sky = horizon - area.y;
    const double scale = std::clamp(std::min(area.width / 620, sky / 160), 0.4, 0.9);
    const double inwards = std::max(area.width * aside, frame + 86 * scale);
    group.addImage(pick(clouds, variety), {area.x + inwards, area.y + sky * 0.3, scale});
    if (landscape.trees != Trees::left)
        group.addImage(pick(clouds, variety + 1), {area.right() - inwards, area.y + sky * 0.42, scale * 0.8});
}

void addFlowers(GUIContainer& group, const Rectangle& area, double horizon) {
    const double depth = area.bottom() - horizon;
    for (double x = 90; x < area.width - 80; x += 210)
        group.addImage("tufts", {area.x + x, horizon + depth * (int(x) % 420 == 90 ? 0.72 : 0.45)});
}

}  // namespace

Rectangle getValley(const MobilePopupWindow& window) {
    constexpr double top = contentTop - 30;
    const Rectangle screen = window.getScreenArea().grown(2);
    return {screen.x, top, screen.width, screen.bottom() - top};
}

void addMeadow(MobilePopupWindow& window, double top) {
    addBand(window, "grass_big", top, window.getScreenArea().bottom() + 2);
}

double horizonOf(const Rectangle& area, std::string_view picture) {
    return area.y + area.height * (picture == "view_sky" ? 0.64 : 0.425);
}

Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape) {
    const double horizon = horizonOf(area, landscape.picture);
    const Ref<GUIContainer> group = parent.addGroup();
    addStretched(*group, landscape.picture, area);
    // They leave the middle to the words of a page, and to a face.
    if (landscape.picture == "view_day")
        addClouds(*group, area, horizon, landscape, 0.26);
    else if (landscape.picture == "page_day" || landscape.picture == "view_sky")
        addClouds(*group, area, horizon, landscape, 0.1);
    addTrees(*group, area, horizon, landscape);
    addFlowers(*group, area, horizon);
    return group;
}

}  // namespace fern
