#include "characters/land/ExpansionPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

ExpansionPopup::ExpansionPopup(int titleText, const Value& nameText) {
    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown", .horizon = 250});
    addImage("grass_ground_ipad", {-270, 205, 1.9, 1.4});
    addImage("grass_big", {0, 300});
    addImage("grass_stand", {-270, 235, 1.2});
    addImage("grass_shadow_ipad", {-262, 245, 1.4});
    const std::pair<const char*, Place> thicket[] = {
        {"thumbnails/spruce", {-375, 100, 1.7}},
        {"thumbnails/birch", {-150, 105, 1.6}},
        {"thumbnails/oak", {-265, 90, 2}},
        {"thumbnails/berry_bush", {-275, 225, 0.9}},
    };
    for (const auto& [picture, place] : thicket) GUIAssets::drawImage(*add(make<GUIImage>(), place), picture, true);
    addImage("expansion_mist_left_ipad", {-410, 240});
    addImage("expansion_mist_right_ipad", {-140, 250});
    addImage("expansion_flags_ipad", {-270, -120});
    addText("expansion_name", {textLeft, -205, textWidth, 50}, G::cnt->getLockit(nameText), {.hAlign = IText::LEFT});
}

}  // namespace fern
