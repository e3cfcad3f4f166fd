#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "workshop/crafting/RecipeParts.h"

namespace fern {

class GUIGridContainer;

// The potions of `G::cauldron`, one a page, beside the cauldron with the page's potion floating above it.
class MobileMagicCauldronPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileMagicCauldronPopup(CraftCallback craft, std::string_view selectedRecipe);
    ~MobileMagicCauldronPopup() override;

    void handleClose() override;
    void remove() override;

private:
    void addCauldron(double left);
    void setupPages(int firstPage);
    void resetPopUp();
    void addPotionButtons();
    void drawPotion();
    void movePotion();

    const CraftCallback craft_;
    const std::vector<Value> recipes_;  // in the order of the pages
    double pageWidth_ = 0;
    Ref<GUIContainer> pages_;  // the grid, and a button for each of its pages
    Ref<GUIGridContainer> grid_;
    Ref<GUIImage> potion_;
    Ref<GUIContainer> marker_;  // behind the button of the present page
    bool hasLockedPage_ = false;
    int drawnPage_ = -1;
    int bobFrame_ = 0;
};

}  // namespace fern
