#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The icon by which one of several offers is chosen.
class SpecialOfferTab : public GUIContainer {
public:
    SpecialOfferTab(const Value& offerRow, const Callback<>& tapped);

    const std::string& getOfferId() const { return containerId; }
    void setSelected(bool isSelected) { selected_->setVisible(isSelected); }

private:
    Ref<GUIContainer> selected_;
};

}  // namespace fern
