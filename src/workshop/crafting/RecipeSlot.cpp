#include "workshop/crafting/RecipeSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int craftText = 4661;
constexpr int lookText = 6299;
}  // namespace

RecipeSlot::RecipeSlot(const Value& recipeId, CraftCallback craft)
    : recipe_(G::cnt->getData(Tables::CRAFTING_RECIPE, recipeId)), craft_(std::move(craft)) {
    containerId = recipeId.toText();
    addImage("paper_mobile_vertical_blue_ipad", {0, 0, 1.75, 1.32});
    addText("hint_2", {-96, -124, 192, 36}, G::cnt->getLockit(recipe_["name_text_id"]), {.vAlign = IText::MIDDLE});
    const Ref<GUIImage> picture = RecipeParts::addPicture(*this, recipe_, {0, -33}, 104);
    RecipeParts::addTime(*this, recipe_, {-115, 22, 230, 30});
    picture->addListener("touchTap", bind(this, &RecipeSlot::showRecipe));
    addHelpButton(*this, {120, -120}, bind(this, &RecipeSlot::showRecipe));

    G::player->statusChanged.add(bind(this, &RecipeSlot::onStatusChanged));
    updateButton();
}

RecipeSlot::~RecipeSlot() = default;

void RecipeSlot::onStatusChanged(const std::string& what) {
    const auto isIt = [&](const Value& ingredient) { return ingredient[0].text() == what; };
    if (std::ranges::any_of(recipe_["ingredients"].items(), isIt)) updateButton();
}

void RecipeSlot::updateButton() {
    const Place place{0, 89, 0.7, 0.74};
    const Ref<GUIButton> old = button_;
    if (G::player->hasEnoughResources(recipe_["ingredients"]))
        button_ = addButton("ok", "button_mobile_green_ipad", place, G::cnt->getLockit(craftText),
                            bind(this, &RecipeSlot::craft));
    else
        button_ = addButton("ok", "button_mobile_blue_ipad", place, G::cnt->getLockit(lookText),
                            bind(this, &RecipeSlot::showRecipe));
    disposeChild(old);
}

void RecipeSlot::craft() {
    G::popwMgr->removeCurrentPopup();
    craft_(recipe_["id"].toText());
}

void RecipeSlot::openRecipe(const Value& recipe, const CraftCallback& craft) {
    G::popwMgr->addPopupOnTop(PopupEnum::CRAFTING_RECIPE_POPUP, {recipe, callbackValue<std::string>(craft)});
}

void RecipeSlot::dispose() {
    G::player->statusChanged.remove(bind(this, &RecipeSlot::onStatusChanged));
    GUIContainer::dispose();
}

}  // namespace fern
