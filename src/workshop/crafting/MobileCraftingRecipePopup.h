#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "workshop/crafting/RecipeParts.h"

namespace fern {

// One recipe in full, over the window of its workshop. What is missing is bought piece by piece, or all at once and
// cheaper by crafting now.
class MobileCraftingRecipePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileCraftingRecipePopup(Value recipe, CraftCallback craft);

    void remove() override;

private:
    void addProduct();
    void addIngredients();
    void updateMainButton();
    void addCraftNowButton(int price);
    bool refreshPrice();  // false while the shown one still holds
    void askToCraftNow();
    void craft();
    void onScreenTap(platform::TouchEvent& tap);

    const Value recipe_;
    const CraftCallback craft_;
    Ref<GUIContainer> action_;  // the main button, and its star
    std::optional<int> shownPrice_;
};

}  // namespace fern
