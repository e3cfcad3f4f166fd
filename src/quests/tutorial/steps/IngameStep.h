#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

namespace platform {
class Event;
}
class Building;
class SingleExpansion;

// Waits for taps on the map, and for the work that follows them: [target type, target id, taps]. The type is one of
// the names below, or the class of a world object.
class IngameStep : public TutorialStep {
public:
    static constexpr std::string_view ENEMY_TARGET = "Enemy", BUILDING_TARGET = "Building", EXPANSION = "Expansion",
                                      ENEMY_FORMATION = "EnemyFormation";

    using TutorialStep::TutorialStep;

protected:
    void onStart() override;
    void onCompleting() override;
    virtual std::string getAwaitedAction() const;  // as things stand now; empty for none
    virtual void onTargetTapped(const Ref<lumencore::Node>& node);
    Ref<Building> targetBuilding() const;  // the first, or none

private:
    void aimAtObjects();
    void aimAtEnemies();
    void watchLand();
    bool areAllBlowsQueued(const SingleExpansion& land) const;
    void addTarget(const Ref<lumencore::Node>& node);
    void onTap(const WeakRef<lumencore::Node>& target);
    void onAction(platform::Event& event);

    std::optional<Rectangle> getBlendRect() override;
    double getBlendRadiusFactor() const override;
    bool isMisclick(Point place) override;
    void onBlendUpdated() override;

    std::string targetType_, targetId_;
    int tapsToPerform_ = 0;
    unsigned actionsToComplete_ = 0;
    Nodes targetNodes_;
    Nodes listenedNodes_;  // not tapped yet
    Nodes seenEnemies_;
};

}  // namespace fern
