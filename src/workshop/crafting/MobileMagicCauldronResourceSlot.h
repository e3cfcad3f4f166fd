#pragma once

#include "gui/widgets/GUIContainer.h"
#include "shop/shortages/ResourceModel.h"

namespace fern {

// An ingredient of a potion: what the player has of it, and one more for premium currency.
class MobileMagicCauldronResourceSlot : public GUIContainer {
public:
    static constexpr int PITCH = 254;

    MobileMagicCauldronResourceSlot(std::string_view resourceId, int required);
    ~MobileMagicCauldronResourceSlot() override;

    Signal<>& updated() { return model_->updated; }
    bool hasEnough() const { return model_->meetsRequirements(); }
    void dispose() override;

private:
    void updateDisplay();
    void buy();
    void addResource();

    const Ref<ResourceModel> model_;
    Ref<GUITextField> amount_;
    Ref<GUIButton> buyButton_;
    Ref<GUIImage> tick_;
};

}  // namespace fern
