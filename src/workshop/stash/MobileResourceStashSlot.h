#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// The stash's card of a resource, which can be looked at and sold.
class MobileResourceStashSlot : public GUIContainer, public IGridSlot {
public:
    using SoldOut = Callback<Ref<MobileResourceStashSlot>>;  // the card disposes of itself afterwards

    MobileResourceStashSlot(std::string_view resourceId, SoldOut soldOut);
    ~MobileResourceStashSlot() override;

    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return bool(countLabel_); }

private:
    int getCount() const;
    void updateLabelCount();
    void showSellPopup();
    void sellPopupClosed();

    const Value resourceData_;
    const SoldOut soldOut_;
    Ref<GUITextField> countLabel_;
};

}  // namespace fern
