#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Drops rewards at the hero's feet: [[type, amount], ...]. Its row has to be saved, or they would come again.
class GiveRewardStep : public TutorialStep {
public:
    explicit GiveRewardStep(const Value& row);

private:
    void onStart() override;
};

}  // namespace fern
