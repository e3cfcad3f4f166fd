/*
 * Builds what the popups about a piece of land have in common: a framed page with a landscape
 * across its top, and below that a strip with the land's name on the left. The constructor sets
 * `view` and `card` before it draws, because `addView` and the derived constructors place their
 * own items by these two rectangles. In the landscape, what is added later is meant to lie in
 * front.
 */
#include "characters/land/ExpansionPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"

namespace fern {

namespace {

constexpr double viewHeight = 408, gap = 14;
constexpr double nameWidth = 300;

// What grows there, from the back to the front: from the middle of the view, feet and all.
constexpr struct {
    const char* picture;
    double x, foot, scale;
} thicket[] = {
    {"spruce", -138, 112, 1.5},     {"birch", 124, 110, 1.4},        {"oak", 0, 126, 1.9},
    {"tall_grass", -172, 158, 0.8}, {"berry_bush", -92, 168, 0.95},  {"mushrooms", 14, 178, 0.6},
    {"fern", 84, 166, 0.7},         {"stone_mossy", 160, 162, 0.75},
};

}  // namespace

ExpansionPopup::ExpansionPopup(int titleText, const Value& nameText) {
    addBoardFrame(*this, {.title = titleText});
    const Rectangle page = getPage(*this);
    view = {page.x, page.y, page.width, viewHeight};
    const double top = page.y + viewHeight + gap;
    // The card gets what the name leaves of the width, and the height that remains under the view
    // and the gap.
    card = {page.x + nameWidth, top, page.width - nameWidth, page.bottom() - top};
    addView();

    addStretched(*this, "card", {page.x, top, page.width, card.height});
    const std::string name = G::cnt->getLockit(nameText);
    const bool isOneWord = name.find(' ') == std::string::npos;  // which is better small than broken
    addText("heading_large", {page.x + 20, top, nameWidth - 40, card.height}, name,
            {.vAlign = IText::MIDDLE, .multiline = !isOneWord});
    addStretched(*this, "land_divide", {card.x - 2, top + 24, 4, card.height - 48});
}

void ExpansionPopup::addView() {
    addLandscape(*this, view);
    const double middle = view.x + view.width / 2, ground = view.bottom() - 190;
    addImage("land_clearing", {middle, ground + 60});
    for (const auto& [picture, x, foot, scale] : thicket) {
        // Lifting each picture by 56 times its scale puts feet of all sizes at `foot`: the oak
        // goes to 126 - 56 * 1.9 = 19.6 below `ground`.
        const Ref<GUIImage> plant = add(make<GUIImage>(), {middle + x, ground + foot - 56 * scale, scale});
        GUIAssets::drawImage(*plant, std::string("thumbnails/") + picture, true);
    }
    // The posts mirror each other about the middle, while both shadows are moved 8 to the right.
    for (const int side : {-1, 1}) {
        addImage("grass_shadow_ipad", {middle + 247 * side + 8, view.y + 300, 0.34});
        addImage("land_post", {middle + 247 * side, view.y + 190});
    }
    addImage("expansion_flags_ipad", {middle, view.y + 116, 1.3});
    addImage("expansion_mist_left_ipad", {view.x, view.bottom()});
    addImage("expansion_mist_right_ipad", {view.right(), view.bottom()});
}

}  // namespace fern
