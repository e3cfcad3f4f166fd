#pragma once

#include "workshop/crafting/RecipeParts.h"

namespace fern {

// The card of one recipe in a workshop's window. It crafts when all is at hand, and else leads to the recipe's window.
class RecipeSlot : public GUIContainer {
public:
    RecipeSlot(const Value& recipeId, Point size, CraftCallback craft);
    ~RecipeSlot() override;

    static void openRecipe(const Value& recipe, const CraftCallback& craft);
    void dispose() override;

private:
    void onStatusChanged(const std::string& what);
    void arrange(Point size);
    void updateButton();
    void craft();
    void showRecipe() { openRecipe(recipe_, craft_); }

    const Value recipe_;
    const CraftCallback craft_;
    Place buttonPlace_;
    Ref<GUIButton> button_;
};

}  // namespace fern
