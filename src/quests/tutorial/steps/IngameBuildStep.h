#pragma once

#include "quests/tutorial/steps/IngameStep.h"

namespace fern {

class Building;

// Waits until a site is raised, however many taps that takes: ["Building", id, sites].
class IngameBuildStep : public IngameStep {
public:
    using IngameStep::IngameStep;

private:
    void onStart() override;
    std::string getAwaitedAction() const override;
    void onTargetTapped(const Ref<lumencore::Node>&) override {}  // it takes more
    void watch() override;
    Ref<Building> site() const;
};

}  // namespace fern
