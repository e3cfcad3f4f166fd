#pragma once

#include "gui/widgets/GUIContainer.h"
#include "shop/shortages/ResourceModel.h"

namespace fern {

// The card of a resource that a building needs, with the ways to what is missing: crafting, friends, buying.
class MobileRequiredResourceSlot : public GUIContainer {
public:
    // A low card has its buttons beside the picture, a high one beneath it.
    MobileRequiredResourceSlot(std::string_view resourceId, int requiredAmount, Point size);
    ~MobileRequiredResourceSlot() override;

    Signal<> updated;  // the player's amount has changed; silent for good once that has met the requirement

    const ResourceModel& model() const { return *model_; }
    void addAllResources() { model_->addBought(model_->missing()); }  // they have been paid for
    void dispose() override;

private:
    void arrange(Point size);
    void addButtons();
    void buy();
    void onAmountChanged();
    void refresh();
    void fallSilent();

    const Ref<ResourceModel> model_;
    const bool isCraftable_;
    const bool usePrimaryCost_;
    Ref<GUITextField> requirement_;
    Point buttonPlace_;  // where the upper button stands
    double buttonScale_ = 1;
    Ref<GUIContainer> buttons_;
    Ref<GUIButton> buyButton_;
};

}  // namespace fern
