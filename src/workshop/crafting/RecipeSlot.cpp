/*
 * Lays out the card of one recipe and keeps its button matched to the player's stock. The
 * constructor calls arrange, which also settles buttonPlace_, and so must do this before
 * updateButton adds the first button there. After that the player's statusChanged signal leads to
 * updateButton, which swaps in a button that either crafts or opens the recipe's window. dispose
 * takes the subscription back.
 */
#include "workshop/crafting/RecipeSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int craftText = 4661;
constexpr int lookText = 6299;
}  // namespace

RecipeSlot::RecipeSlot(const Value& recipeId, Point size, CraftCallback craft)
    : recipe_(G::cnt->getData(Tables::CRAFTING_RECIPE, recipeId)), craft_(std::move(craft)) {
    containerId = recipeId.toText();
    arrange(size);
    G::player->statusChanged.add(bind(this, &RecipeSlot::onStatusChanged));
    updateButton();
}

// Name, time and button stand beside the picture, or beneath it on a card that has all the page to itself.
void RecipeSlot::arrange(Point size) {
    constexpr double highest = 400, margin = 16, wordsHeight = 212;
    const Rectangle card{-size.x / 2, -size.y / 2, size.x, size.y}, inside = card.grown(-margin);
    const bool isAlone = size.y > highest;
    // Beside the words, the view is square unless that would take more than 45% of the width. A
    // card of 600 by 300 has 568 by 268 inside, so the view is 255.6 wide and the words get 296.4.
    // At 600 by 500 the card counts as alone: the view is 568 by 256, with words 196 high beneath
    // it.
    const Rectangle view{inside.x, inside.y, isAlone ? inside.width : std::min(inside.height, inside.width * 0.45),
                         isAlone ? inside.height - wordsHeight : inside.height};
    const Rectangle words =
        isAlone ? Rectangle{inside.x, view.bottom() + margin, inside.width, wordsHeight - margin}
                : Rectangle{view.right() + margin, inside.y, inside.right() - view.right() - margin, inside.height};

    addStretched(*this, "card", card);
    addStretched(*this, "inset", view);
    const int pictureSize = int(std::min(view.height * 0.72, 190.0));
    RecipeParts::addPicture(*this, recipe_, {view.x + view.width / 2, view.y + view.height / 2 + 4}, pictureSize)
        ->addListener("touchTap", bind(this, &RecipeSlot::showRecipe));
    addHelpButton(*this, {view.right() - 24, view.y + 24}, bind(this, &RecipeSlot::showRecipe));

    const std::string name = G::cnt->getLockit(recipe_["name_text_id"]);
    const double middle = words.x + words.width / 2, width = std::min(words.width, 300.0);
    // The lowest 136 of the words' area stay free for the time and the button, whose centres lie
    // 108 and 38 above its bottom.
    addText("heading", {words.x, words.y, words.width, words.height - 136}, name, {.vAlign = IText::MIDDLE});
    RecipeParts::addTime(*this, recipe_, {middle, words.bottom() - 108});
    buttonPlace_ = {middle, words.bottom() - 38, width / 310, 0.86};
}

RecipeSlot::~RecipeSlot() = default;

void RecipeSlot::onStatusChanged(const std::string& what) {
    // Changes to anything that is not an ingredient are ignored, which spares the button a
    // rebuild.
    const auto isIt = [&](const Value& ingredient) { return ingredient[0].text() == what; };
    if (std::ranges::any_of(recipe_["ingredients"].items(), isIt)) updateButton();
}

void RecipeSlot::updateButton() {
    // The previous button is held here while button_ takes its successor, and is disposed at the
    // end. On the call from the constructor it is null.
    const Ref<GUIButton> old = button_;
    if (G::player->hasEnoughResources(recipe_["ingredients"]))
        button_ = addButton("ok", "button_mobile_green_ipad", buttonPlace_, G::cnt->getLockit(craftText),
                            bind(this, &RecipeSlot::craft));
    else
        button_ = addButton("ok", "button_mobile_blue_ipad", buttonPlace_, G::cnt->getLockit(lookText),
                            bind(this, &RecipeSlot::showRecipe));
    disposeChild(old);
}

void RecipeSlot::craft() {
    G::popwMgr->removeCurrentPopup();
    craft_(recipe_["id"].toText());
}

// Static, so a recipe's window can be opened without a card. The callback is wrapped as a Value to
// travel among the popup's arguments.
void RecipeSlot::openRecipe(const Value& recipe, const CraftCallback& craft) {
    G::popwMgr->addPopupOnTop(PopupEnum::CRAFTING_RECIPE_POPUP, {recipe, callbackValue<std::string>(craft)});
}

void RecipeSlot::dispose() {
    // The bind has to name the same object and method as the one in the constructor to match it.
    // Left subscribed, the handler could still be called on a disposed card.
    G::player->statusChanged.remove(bind(this, &RecipeSlot::onStatusChanged));
    GUIContainer::dispose();
}

}  // namespace fern
