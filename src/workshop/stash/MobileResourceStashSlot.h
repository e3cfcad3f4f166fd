#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// The stash's card of a resource, which can be looked at and sold.
class MobileResourceStashSlot : public GridSlot {
public:
    using SoldOut = Callback<Ref<MobileResourceStashSlot>>;  // the card disposes of itself afterwards

    MobileResourceStashSlot(std::string_view resourceId, SoldOut soldOut);
    ~MobileResourceStashSlot() override;

    void destroySlot() override;

private:
    void setupGraphics() override;
    int getCount() const;
    void updateLabelCount();
    void showSellPopup();
    void sellPopupClosed();

    const Value resourceData_;
    const SoldOut soldOut_;
    Ref<GUITextField> countLabel_;
};

}  // namespace fern
