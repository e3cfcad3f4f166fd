/*
 * Watches a set of conditions and signals its owner when none of them is locked.
 */
#include "economy/locks/UnlockComponent.h"

#include <algorithm>

namespace fern {

UnlockComponent::UnlockComponent(const Value& locks) {
    for (const Value& data : locks.items()) {
        const auto lock = make<UnlockElement>(data);
        // Conditions that hold already are not kept; if none is left, the owner's first check
        // signals at once.
        if (!lock->locked()) continue;
        lock->unlocked.add(bind(this, &UnlockComponent::checkIfUnlocked));
        locks_.push_back(lock);
    }
}

void UnlockComponent::checkIfUnlocked() {
    if (std::ranges::none_of(locks_, [](const auto& lock) { return lock->locked(); })) unlocked.dispatch();
}

void UnlockComponent::clean() {
    for (const auto& lock : locks_) lock->clean();
    unlocked.removeAll();
}

}  // namespace fern
