#include "friends/rankings/Podium.h"

#include "gui/widgets/GUIImage.h"
#include "gui/windows/Landscape.h"

namespace fern {

namespace {

// Of the picture, from the middle of its foot.
constexpr Podium::Step drawnSteps[] = {{{0, -120}, {0, -57}}, {{-210, -80}, {-210, -37}}, {{210, -52}, {210, -22}}};
constexpr double height = 128, margin = 14, wideView = 900;

}  // namespace

// Names are written over the sky, so trees keep to the sides of a wide view.
Podium::Podium(GUIContainer& parent, const Rectangle& view) {
    const Point foot{view.center().x, view.bottom() - margin};
    addLandscape(parent, view, {.picture = "view_sky", .variety = 4, .treesAside = view.width > wideView ? 1 : 0});
    parent.addImage("ranking_podium", {foot.x, foot.y - height / 2});
    for (std::size_t i = 0; i < std::size(steps); ++i) {
        const auto& [top, front] = drawnSteps[i];
        steps[i] = {{foot.x + top.x, foot.y + top.y}, {foot.x + front.x, foot.y + front.y}};
    }
}

}  // namespace fern
