#pragma once

#include "hud/ribbons/IRibbonBehaviour.h"
#include "world/IInteractable.h"

namespace fern {

// The tools with which the work on an object or an enemy goes faster.
class BoostRibbonBehaviour : public IRibbonBehaviour {
public:
    BoostRibbonBehaviour(const Ref<IInteractable>& target, const Value& boosts) : target_(target), boosts_(boosts) {}

    std::vector<Ref<GUIContainer>> getButtons() override;
    int getCaption() const override;
    int getHint() const override;
    void onPaperTapped() override;

private:
    void use(const Value& boost);

    const WeakRef<IInteractable> target_;
    const Value boosts_;
};

}  // namespace fern
