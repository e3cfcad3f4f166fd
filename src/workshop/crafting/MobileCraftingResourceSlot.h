#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class ResourceModel;

// An ingredient in a recipe's window: what the player has of it, and one more for hearts or for premium currency.
class MobileCraftingResourceSlot : public GUIContainer {
public:
    static constexpr int PITCH = 170;

    MobileCraftingResourceSlot(std::string_view resourceId, int needed, const Callback<>& onUpdate);
    ~MobileCraftingResourceSlot() override;

    void dispose() override;

private:
    Ref<GUIButton> addBuyButton(bool usePrimaryCost);
    int priceOfOne(bool usePrimaryCost) const;
    void buy(bool usePrimaryCost);
    void refresh();
    void showTooltip();

    const Ref<ResourceModel> model_;
    Ref<GUITextField> amount_;
    Ref<GUIImage> tick_;
    Ref<GUIContainer> buttons_;
    Ref<GUIButton> heartsButton_, premiumButton_;  // only what had a price when the card was made
};

}  // namespace fern
