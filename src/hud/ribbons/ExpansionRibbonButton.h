#pragma once

#include "gui/widgets/GUITextField.h"
#include "hud/ribbons/PricedRibbonButton.h"

namespace fern {

// In the circle of a formation's fight panel. It swells now and then.
class ExpansionRibbonButton : public PricedRibbonButton {
public:
    ExpansionRibbonButton(const Value& row, const Listener& tapped);

    void dispose() override;

private:
    void showUses(std::optional<int> uses) override;

    Ref<GUITextField> counter_;
};

}  // namespace fern
