#pragma once

#include "gui/widgets/GUITextField.h"
#include "hud/ribbons/PricedRibbonButton.h"

namespace fern {

// On the strip. It shows what one use takes of what the player has.
class ResourceRibbonButton : public PricedRibbonButton {
public:
    ResourceRibbonButton(const Value& row, const Listener& tapped);

    static std::vector<Ref<GUIContainer>> forRows(const Value& rows, const Listener& tapped);

private:
    void showUses(std::optional<int> uses) override;

    const Value price_;  // [resource, amount], without energy
    Ref<GUITextField> counter_;
};

}  // namespace fern
