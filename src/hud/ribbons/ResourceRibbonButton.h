#pragma once

#include "gui/widgets/GUITextField.h"
#include "hud/ribbons/PricedRibbonButton.h"

namespace fern {

// On the strip. It shows how often the player can pay, and below what one use takes.
class ResourceRibbonButton : public PricedRibbonButton {
public:
    ResourceRibbonButton(const Value& row, const Listener& tapped);

    static std::vector<Ref<GUIContainer>> forRows(const Value& rows, const Listener& tapped);

private:
    void showUses(std::optional<int> uses) override;

    Ref<GUITextField> counter_;
};

}  // namespace fern
