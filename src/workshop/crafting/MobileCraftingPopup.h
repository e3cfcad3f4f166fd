#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "workshop/crafting/RecipeParts.h"

namespace fern {

class ListDrag;

// The recipes of a workshop beside its picture, in columns of two that scroll sideways. The workshop charges for what
// is chosen.
class MobileCraftingPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileCraftingPopup(std::string_view buildingId, CraftCallback craft, std::string_view openAtRecipe);
    ~MobileCraftingPopup() override;

    void handleClose() override;
    void dispose() override;

private:
    void addList(const Value& recipeIds, const Value& building);
    void addWorkshop(const Rectangle& area, const Value& building);
    void openRecipe(const std::string& id);

    const CraftCallback craft_;
    Ref<ListDrag> drag_;
};

}  // namespace fern
