#pragma once

#include "characters/land/EnemiesFormation.h"
#include "characters/land/ExpansionFightComponent.h"
#include "gui/widgets/GUICircleProgressBar.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "hud/ribbons/IRibbonBehaviour.h"

namespace fern {

// The panel of a fight for land: the formation's health and when it comes back, boosts, and the blow under way.
class ExpansionRibbonBehaviour : public IRibbonBehaviour {
public:
    // Without boosts it shows all that there are, affordable or not.
    ExpansionRibbonBehaviour(const Ref<EnemiesFormation>& formation, const Value& boosts);

    std::vector<Ref<GUIContainer>> getButtons() override { return {}; }
    void setupAdditionalGraphics(HudRibbon& ribbon) override;
    void destroy() override;

private:
    Ref<GUIContainer> addCircle(int x);
    void addBoosts();
    void use(const Value& boost) { formation_.lock()->performAction(boost); }
    void showHealth();
    void showRefillTime(double seconds);
    void showFight(int value, int maximum);

    const WeakRef<EnemiesFormation> formation_;
    const Ref<ExpansionFightComponent> fight_;
    const Ref<MultistepComponent> damage_;
    const Value boosts_;

    Ref<GUIContainer> panel_;
    Ref<GUIProgressBar> health_;
    Ref<GUITextField> guards_, refill_;
    Ref<GUIContainer> fightCircle_;  // there only while a blow is struck or waits
    Ref<GUICircleProgressBar> fightProgress_;
};

}  // namespace fern
