#pragma once

#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

// The requirements of one quest or achievement. When the last one is done it says so, and is empty from then on.
class CompletitionComponent : public Object {
public:
    using Requirements = std::vector<Ref<CompletitionRequirement>>;

    CompletitionComponent(const Value& requirements, bool restore, bool isAchievment = false);

    Signal<> completed;
    Signal<> progress;

    const Requirements& completitionRequirements() const { return requirements_; }  // in the order of the content
    int unfinishedRequirements() const { return unfinished_; }
    bool isTimeQuest() const { return isTimeQuest_; }
    Ref<CompletitionRequirement> getTimeRequirement() const;  // a quest on time lists it first
    Requirements getProgress();                               // counted afresh

    void actualiseProgress(const Value& data);  // the server's {status: [{type, object, count}]}
    void updateProgressWhenNeeded();
    void clean();

private:
    void onRequirementDone();
    void onRequirementProgress();
    void dropRequirements();

    Requirements requirements_;
    int unfinished_ = 0;
    bool isTimeQuest_ = false;
};

}  // namespace fern
