#pragma once

#include "gui/widgets/GUIImage.h"
#include "hud/ribbons/IRibbonBehaviour.h"
#include "world/WorldObject.h"

namespace fern {

// For an object in the player's hand: cancel and accept, and for one that was on the map also sell and store.
class EditRibbonBehaviour : public IRibbonBehaviour {
public:
    EditRibbonBehaviour(const Ref<WorldObject>& object, const Callback<>& acceptCallback)
        : object_(object), accept_(acceptCallback) {}

    void showWhetherItFits(bool fits);  // where it is now; otherwise the tick is pale

    std::vector<Ref<GUIContainer>> getButtons() override;

private:
    const Ref<WorldObject> object_;
    const Callback<> accept_;
    Ref<GUIImage> tick_;
};

}  // namespace fern
