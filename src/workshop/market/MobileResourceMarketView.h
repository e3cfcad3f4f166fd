#pragma once

#include "gui/widgets/GUIContainer.h"
#include "shop/shortages/ResourceModel.h"

namespace fern {

// The market's card of one piece of a collection: its picture, and beneath it either the amount
// or the ways to get what is missing. It owns its model.
class MobileResourceMarketView : public GUIContainer {
public:
    explicit MobileResourceMarketView(const Ref<ResourceModel>& model, double width = 182);
    ~MobileResourceMarketView() override;

    Signal<>& updated() { return model_->updated; }
    bool meetsRequirement() const { return model_->meetsRequirements(); }

    void buyMissing();
    void ask() { model_->askFriendForAResource(); }
    void dispose() override;

private:
    void refresh();

    const Ref<ResourceModel> model_;
    Ref<GUIImage> picture_;
    Ref<GUITextField> amount_;
    Ref<GUIButton> buyButton_, askButton_;
};

}  // namespace fern
