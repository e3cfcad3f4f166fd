#include "workshop/crafting/RecipeParts.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

Ref<GUIImage> RecipeParts::addPicture(GUIContainer& card, const Value& recipe, Point place, int size) {
    const char* folder = recipe["rewards"][0]["type"].isText() ? "resources/" : "thumbnails/";
    return ResourceParts::addPicture(card, folder + recipe["img"].toText(), place, size);
}

void RecipeParts::addTime(GUIContainer& card, const Value& recipe, const GUIContainer::TextBox& box) {
    card.addText("hint", box, LockitUtil::getFormattedTimeText(recipe["prepare_time"].toInt()),
                 {.vAlign = IText::MIDDLE});
}

void RecipeParts::addPotionTexts(GUIContainer& page, const Value& recipe) {
    const Value potion = G::cnt->getData(Tables::RECIPE, recipe["id"]);
    page.addText("amount_4", {-310, -222, 620, 46}, G::cnt->getLockit(recipe["name_text_id"]));
    page.addText("hint_2", {-310, -172, 620, 62}, G::cnt->getLockit(potion["description_text_id"]));
}

}  // namespace fern
