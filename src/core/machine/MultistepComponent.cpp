/*
 * Keeps a step count and a queue of pending increments, where each completed step takes one entry
 * from the front.
 */
#include "core/machine/MultistepComponent.h"

#include <algorithm>
#include <numeric>

namespace fern {

void MultistepComponent::setCurrentStep(int current, bool resetQueue) {
    currentStep = current;
    if (resetQueue) resetQueueCounter();
    stepChanged.dispatch();
}

void MultistepComponent::queueStep(int steps) {
    // Clamped to the room left, so a request with no room still queues an entry, of 0. At step 3
    // of 5 with 1 queued, asking for 4 adds 1.
    stepQueue.push_back(std::clamp(steps, 0, std::max(maxSteps - currentQueuedSteps(), 0)));
}

void MultistepComponent::handleStepCompleted() {
    if (!stepQueue.empty()) {
        currentStep += stepQueue.front();
        stepQueue.pop_front();
    }
    if (currentStep == maxSteps) return allStepsCompleted.dispatch();
    stepCompleted.dispatch();
    stepChanged.dispatch();
}

int MultistepComponent::currentQueuedSteps() const {
    return std::accumulate(stepQueue.begin(), stepQueue.end(), currentStep);
}

std::string MultistepComponent::getProgressText() const {
    return std::to_string(std::min(currentQueuedSteps(), maxSteps)) + "/" + std::to_string(maxSteps);
}

}  // namespace fern
