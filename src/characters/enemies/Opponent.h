#pragma once

#include "world/IActionObject.h"
#include "world/IInteractable.h"

namespace fern {

// What heroes fight: a single enemy, or the guards of a piece of land. It never moves.
class Opponent : public Object, public IActionObject, public IInteractable {
public:
    Value fightCost;  // of one step, a cost list

    std::string getId() const override = 0;
    const Ref<lumencore::Node>& getNode() const override = 0;

    std::string getType() const override { return "enemy"; }
    Value getExtraCommandParameters() const override { return {{"id", getUId()}}; }
    Value formatData() const override { return Value::list({getUId(), getExtraCommandParameters()}); }
    bool isPlayersActionAvailable() const override { return true; }
    bool alwaysShowProgressText() const override { return true; }
    const Ref<WorldHudIndicator3d>& getIndicator() const override;  // always empty: an opponent has no sign
    Signal<>& getDestroyedSignal() override { return destroyedSignal_; }
    void addPositionUpdatedListener(const Callback<>&) override {}
    void removePositionUpdatedListener(const Callback<>&) override {}

protected:
    static bool takesTapsNow();  // not while the village is being changed, nor at the end of a drag
    static bool isUnderPointer(const Ref<lumencore::Node>& node);
    void announceDestruction();

private:
    Signal<> destroyedSignal_;
};

}  // namespace fern
