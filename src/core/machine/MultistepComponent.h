#pragma once

#include <deque>
#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Counts the steps of an action: how many are done, how many the player has already asked for.
class MultistepComponent : public Object {
public:
    int currentStep = 0;
    int maxSteps = 0;
    std::deque<int> stepQueue;  // steps that each waiting action will add

    Signal<> stepCompleted;
    Signal<> allStepsCompleted;  // instead of the other two
    Signal<> stepChanged;

    MultistepComponent(int current, int max) : currentStep(current), maxSteps(max) {}

    void setCurrentStep(int current, bool resetQueue = true);
    void queueStep(int steps = 1);  // never more than are left
    void handleStepCompleted();
    void resetQueueCounter() { stepQueue.clear(); }

    int currentQueuedSteps() const;
    // Past the last step; at the last step itself cancelling still has something to undo.
    bool isCompleted() const { return currentStep > maxSteps; }
    std::string getProgressText() const;
};

}  // namespace fern
