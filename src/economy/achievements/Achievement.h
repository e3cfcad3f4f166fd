#pragma once

#include <string>

#include "economy/locks/CompletitionComponent.h"

namespace fern {

// One achievement that is being counted, or that is met and waits for its claim.
class Achievement : public Object {
public:
    struct Progress {
        int totalActions;
        int doneActions;
        double percent;
    };

    Achievement(std::string_view id, std::string_view group);

    const std::string achievementId;
    const std::string achievementGrp;
    const int totalActions;
    const Ref<CompletitionComponent> completeComponent;

    // Takes over what the server has counted, if anything. It may be met at once. An empty list says that it was met
    // before, which is not announced again.
    void start(const Value& status);
    Progress getProgressData();
    void clean() { completeComponent->clean(); }

private:
    void onMet();
    void onProgress();
};

}  // namespace fern
