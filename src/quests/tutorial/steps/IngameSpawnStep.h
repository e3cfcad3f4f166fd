#pragma once

#include "quests/tutorial/steps/IngameStep.h"

namespace fern {

// An enemy appears where the player has tapped: [target type, target id, taps, enemy type].
class IngameSpawnStep : public IngameStep {
public:
    using IngameStep::IngameStep;

private:
    void onTargetTapped(const Ref<lumencore::Node>& node) override;
    void onCompleting() override;

    std::optional<Point> spawnPoint_;
};

}  // namespace fern
