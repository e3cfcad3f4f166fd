/*
 * Counts down the requirements of a quest or achievement. The constructor makes one object for
 * each content row and listens to it, and each one that finishes lowers `unfinished_`. At zero the
 * owner hears `completed`, and then the list is cleaned and emptied. Server counts and local
 * recounts are passed down to the requirements, whose signals come back up through the two private
 * handlers.
 */
#include "economy/locks/CompletitionComponent.h"

#include <algorithm>

namespace fern {

CompletitionComponent::CompletitionComponent(const Value& requirements, bool restore, bool isAchievment) {
    for (const Value& row : requirements.items()) {
        const auto requirement = make<CompletitionRequirement>(row["type"].text(), row, restore, isAchievment);
        requirement->doneSignal.addOnce(bind(this, &CompletitionComponent::onRequirementDone));
        requirement->progressSignal.add(bind(this, &CompletitionComponent::onRequirementProgress));
        isTimeQuest_ |= requirement->isTimeQuest();
        requirements_.push_back(requirement);
        ++unfinished_;
    }
}

Ref<CompletitionRequirement> CompletitionComponent::getTimeRequirement() const {
    return requirements_.empty() ? nullptr : requirements_.front();
}

CompletitionComponent::Requirements CompletitionComponent::getProgress() {
    // The update may finish the last requirement, and whoever hears of that may let go of this
    // component, which the return still reads. The list then comes back empty.
    const Ref<CompletitionComponent> alive = this;
    updateProgressWhenNeeded();
    return requirements_;
}

// Any requirement may be the last one and empty the list, so the walks below are over copies.

void CompletitionComponent::actualiseProgress(const Value& data) {
    const Requirements all = requirements_;
    for (const Value& entry : data["status"].items()) {
        const auto taker = std::ranges::find_if(all, [&](const auto& requirement) {
            return entry["type"].text() == requirement->type &&
                   entry["object"].toText() == requirement->requirementObject;
        });
        if (taker != all.end()) (*taker)->actualiseProgress(entry["count"]);
    }
}

void CompletitionComponent::updateProgressWhenNeeded() {
    for (const auto& requirement : Requirements(requirements_)) requirement->updateProgressWhenNeeded();
}

void CompletitionComponent::clean() {
    dropRequirements();
    completed.removeAll();
    progress.removeAll();
}

void CompletitionComponent::onRequirementDone() {
    if (--unfinished_ > 0) return;
    // Signals before the list is dropped, so that listeners can still read the finished
    // requirements.
    completed.dispatch();
    dropRequirements();
}

void CompletitionComponent::onRequirementProgress() {
    if (unfinished_ > 0) progress.dispatch();
}

void CompletitionComponent::dropRequirements() {
    unfinished_ = 0;
    // The member is emptied before the first `clean()`, so a call that comes back here finds
    // nothing to drop.
    for (const auto& requirement : std::exchange(requirements_, {})) requirement->clean();
}

}  // namespace fern
