#pragma once

#include "buildings/Building.h"
#include "buildings/IBuildingBehaviour.h"

namespace fern {

// The base of all behaviours, with the usual answers.
class BehaviourCommon : public IBuildingBehaviour {
public:
    void setOwner(Building& building) override { owner_ = &building; }
    Ref<Building> getOwner() const override { return owner_.lock(); }
    void setBuildingScaffoldingStates(const lumencore::Clip& buildingClip) override;  // throws

    Value getExtraCommandParameters() const override { return {}; }
    void friendHelpEffect() override {}
    bool isEnergyRequired() const override { return true; }
    std::string getFriendActionIndicatorId() const override { return "tooltip_gold"; }
    bool canRemoveFriend() const override { return true; }
    std::string getIllegalStashText() const override { return {}; }
    std::string getOrboSpeedUpStat() const override { return "spent_speedup_production"; }
    std::string getOrboSpeedUpId() const override { return owner().id; }

    // These throw: who is asked for them has to supply them.
    std::string friendRemovalForbiddenText() const override;
    void infiniteWait() override;
    void advanceTime() override;

protected:
    Building& owner() const { return *getOwner(); }
    void showSignAtHome(std::string_view icon) const;  // a visitor sees none

private:
    WeakRef<Building> owner_;
};

}  // namespace fern
