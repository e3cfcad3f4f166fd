#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/windows/CardShelf.h"

namespace fern {

// The stash's card of a resource, which can be looked at and sold.
class MobileResourceStashSlot : public GUIContainer, public IShelfCard {
public:
    explicit MobileResourceStashSlot(std::string_view resourceId);
    ~MobileResourceStashSlot() override;

    void setArea(const Rectangle& area) override { area_ = area; }
    double leastWidth() const override { return 224; }
    void show() override;
    void hide() override;

private:
    void showCount();
    void showSellPopup();

    const Value resourceData_;
    Rectangle area_;
    Ref<GUITextField> countLabel_;
};

}  // namespace fern
