#pragma once

#include "buildings/BehaviourCommon.h"
#include "buildings/construction/Scaffolding.h"
#include "buildings/construction/SiteRibbons.h"

namespace fern {

// A construction site. Heroes raise it step by step; then the building stands behind a ribbon until the player has
// paid the resources, or hired the friends, that its row asks for.
class IncompleteBuildingBehaviour : public BehaviourCommon {
public:
    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;
    void setBuildingScaffoldingStates(const lumencore::Clip& buildingClip) override;
    void destroy() override;

    bool checkIfHaveToWalkForAction() const override { return isPlayersActionAvailable(); }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override;
    void onFriendAction() override {}
    bool canStash() const override { return false; }

    void finishWithResources();  // for the window that gathers them

private:
    void followOwner();
    void showWhetherItFits();
    void updateStage();
    void showLastStage();
    void askForFriends();
    void listenForFriends();
    void onFriendHired(const std::string& buildingId, const std::string& friendId);

    const Ref<Scaffolding> scaffolding_ = make<Scaffolding>();
    SiteRibbons ribbons_;
    bool animateStep_ = true;
};

}  // namespace fern
