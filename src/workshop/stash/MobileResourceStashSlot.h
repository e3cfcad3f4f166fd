#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/windows/CardShelf.h"

namespace fern {

// The stash's card of a resource, which can be looked at and sold.
class MobileResourceStashSlot : public GUIContainer, public IShelfCard {
public:
    using SoldOut = Callback<Ref<IShelfCard>>;  // the card disposes of itself afterwards

    MobileResourceStashSlot(std::string_view resourceId, SoldOut soldOut);
    ~MobileResourceStashSlot() override;

    void setArea(const Rectangle& area) override { area_ = area; }
    double leastWidth() const override { return 224; }
    void show() override;
    void hide() override;

private:
    int getCount() const;
    void updateLabelCount();
    void showSellPopup();
    void sellPopupClosed();

    const Value resourceData_;
    const SoldOut soldOut_;
    Rectangle area_;
    Ref<GUITextField> countLabel_;
};

}  // namespace fern
