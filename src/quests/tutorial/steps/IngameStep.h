#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

namespace platform {
class Event;
}

// Waits for taps on the map, and for the work that follows them: [target type, target id, taps]. The type is one of
// the names below, or the class of a world object.
class IngameStep : public TutorialStep {
public:
    static constexpr std::string_view ENEMY_TARGET = "Enemy", BUILDING_TARGET = "Building", EXPANSION = "Expansion",
                                      ENEMY_FORMATION = "EnemyFormation";

    explicit IngameStep(const Value& row);
    ~IngameStep() override;

protected:
    void onStart() override;
    void onCompleting() override;
    virtual void watch();                          // in every frame
    virtual std::string getAwaitedAction() const;  // as things stand now; empty for none
    virtual void onTargetTapped(const Ref<lumencore::Node>& node);

private:
    struct Target;  // each kind has its own

    void addTarget(const Ref<lumencore::Node>& node);
    void onAction(platform::Event& event);

    std::optional<Rectangle> getBlendRect() override;
    double getBlendRadiusFactor() const override;
    bool isMisclick(Point place) override;
    void onBlendUpdated() override;

    std::unique_ptr<Target> target_;
    int tapsToPerform_ = 0;
    unsigned actionsToComplete_ = 0;
    Nodes targetNodes_;
};

}  // namespace fern
