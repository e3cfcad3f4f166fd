#pragma once

#include <vector>

#include "economy/locks/UnlockElement.h"

namespace fern {

// Conditions that must all hold before a quest starts or a milestone is reached.
class UnlockComponent : public Object {
public:
    explicit UnlockComponent(const Value& locks);

    Signal<> unlocked;

    void checkIfUnlocked();  // for the owner, once it listens: signals when nothing is locked
    void clean();

private:
    std::vector<Ref<UnlockElement>> locks_;  // those that were locked at the start
};

}  // namespace fern
