/*
 * Builds two small ready-made signs on a given parent and returns them, so that the caller can
 * move or remove them.
 */
#include "gui/widgets/Badges.h"

#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"

namespace fern {

Ref<GUIImage> addHelpButton(GUIContainer& parent, Point place, const Callback<>& tapped) {
    const Ref<GUIImage> button = parent.addImage("button_help_ipad", place);
    button->containerId = "help";
    button->extendHitmask(10);
    button->addListener("touchTap", unowned([tapped] { tapped(); }));
    return button;
}

Ref<GUIContainer> addPromotionStar(GUIContainer& parent, const GUIContainer::Place& place, std::string_view text) {
    const Ref<GUIContainer> star = parent.addGroup(place);
    // Switched off for the whole group, so that the star does not catch touches meant for what it
    // covers.
    star->setMouseEnabled(false);
    star->addImage("promotion_star_ipad");
    // The box is centred on the star's origin: -47 + 94 / 2 = 0 and -23 + 46 / 2 = 0.
    star->addText("discount_2", {-47, -23, 94, 46}, text, {.vAlign = IText::MIDDLE});
    return star;
}

}  // namespace fern
