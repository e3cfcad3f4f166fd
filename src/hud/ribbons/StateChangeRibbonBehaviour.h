#pragma once

#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "hud/ribbons/IRibbonBehaviour.h"
#include "world/WorldObject.h"

namespace fern {

// How long an object still waits, and the magic that shortens it. The ribbon closes when the wait is over.
class StateChangeRibbonBehaviour : public IRibbonBehaviour {
public:
    StateChangeRibbonBehaviour(const Ref<WorldObject>& target, const Value& stateChanges);

    std::vector<Ref<GUIContainer>> getButtons() override;
    int getCaption() const override;
    void onPaperTapped() override;
    void setupAdditionalGraphics(HudRibbon& ribbon) override;
    void destroy() override;

private:
    void addBuildingName(GUIContainer& info) const;
    void use(const Value& stateChange);
    void onChanged();
    void update();
    void updateGraphics();

    Ref<WorldObject> target_;
    const Ref<DFA> machine_;
    const Value stateChanges_;
    std::int64_t start_ = 0, end_ = 0;  // when the wait began and ends; 0 without a wait
    Ref<GUIProgressBar> bar_;
    Ref<GUITextField> timeLeft_;
};

}  // namespace fern
