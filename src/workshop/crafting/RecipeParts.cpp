/*
 * Draws the pieces that recipe cards and pages share: the product's picture, the time and the card
 * behind a potion. The functions keep no state, and those that draw add their widgets to the
 * container they are given.
 */
#include "workshop/crafting/RecipeParts.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

std::string RecipeParts::pictureOf(const Value& recipe) {
    // The type of the first reward picks the folder: text means a resource picture, anything else
    // a thumbnail.
    const char* folder = recipe["rewards"][0]["type"].isText() ? "resources/" : "thumbnails/";
    return folder + recipe["img"].toText();
}

Ref<GUIImage> RecipeParts::addPicture(GUIContainer& card, const Value& recipe, Point place, int size) {
    constexpr int drawnSize = 110;
    // The picture is drawn at 110 at most, and the scale makes up the rest. A size of 190 gives
    // 110 at a scale of about 1.73; a size of 96 stays 96 at a scale of 1.
    const double larger = std::max(1.0, double(size) / drawnSize);
    return ResourceParts::addPicture(card, pictureOf(recipe), {place.x, place.y, larger}, std::min(size, drawnSize));
}

void RecipeParts::addTime(GUIContainer& card, const Value& recipe, Point middle) {
    constexpr double textLeft = 40;
    const Ref<GUIContainer> time = card.addGroup(middle);
    time->addImage("clock", {16, 0});
    const auto text = time->addText("ink_small", {textLeft, -17, 190, 34},
                                    LockitUtil::getFormattedTimeText(recipe["prepare_time"].toInt()),
                                    {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // The width is known only once the text is set, so the group is centred afterwards. A text 100
    // wide makes 140 with the clock, and the group starts 70 left of the middle.
    time->setX(middle.x - (textLeft + text->getProperTextWidth()) / 2);
}

void RecipeParts::addPotionCard(GUIContainer& page, const Value& recipe, double width) {
    // The recipe itself gives the name, but the description comes from the entry with the same id
    // in Tables::RECIPE.
    const Value potion = G::cnt->getData(Tables::RECIPE, recipe["id"]);
    const double left = 16 - width / 2, room = width - 32;
    addStretched(page, "card", {-width / 2, -224, width, 516});
    page.addText("heading", {left, -212, room, 54}, G::cnt->getLockit(recipe["name_text_id"]),
                 {.vAlign = IText::MIDDLE});
    page.addText("ink_small", {left, -158, room, 56}, G::cnt->getLockit(potion["description_text_id"]),
                 {.vAlign = IText::MIDDLE});
}

}  // namespace fern
