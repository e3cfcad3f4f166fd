#pragma once

#include "platform/base/Value.h"

namespace fern {

// How far the player is in one chapter, at the moment when this is made: what its page shows, and what it shares.
class ChapterProgress {
public:
    explicit ChapterProgress(const Value& row);

    const Value chapter;
    const int milestones;
    const int milestonesDone;  // the first so many

    int percent() const;
    bool isComplete() const { return milestonesDone == milestones; }
    bool canShare() const { return isComplete() || milestonesDone > 0; }
    // Posts the chapter when it is complete, else its last milestone.
    void share() const;
};

}  // namespace fern
