#pragma once

#include "gui/lists/GridSlot.h"
#include "workshop/crafting/RecipeParts.h"

namespace fern {

class MobileMagicCauldronResourceSlot;

// The page of one potion in the cauldron's window. Brewing needs every ingredient in hand.
class MobileRecipeSlot : public GridSlot {
public:
    MobileRecipeSlot(Value recipe, double width, CraftCallback craft);
    ~MobileRecipeSlot() override;

    void destroySlot() override;

private:
    void setupGraphics() override;
    void addIngredients();
    void updateBrewButton();
    void prepareMixture();

    const Value recipe_;
    const double width_;
    const CraftCallback craft_;
    std::vector<Ref<MobileMagicCauldronResourceSlot>> ingredients_;
    Ref<GUIButton> brewButton_;
};

}  // namespace fern
