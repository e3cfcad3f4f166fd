#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/PerGame.h"
#include "platform/base/Value.h"

namespace fern {

class Blend;
class TutorialStep;

// Leads a new player through a chain of steps from `c_tutorial_step`. It resumes after the last step that is saved, and
// puts back what the earlier ones had brought onto the screen.
//
// The class keeps the one that runs, and that keeps its running step.
class Tutorial : public Object {
public:
    static Ref<Blend>& blend;  // the veil with which the steps draw their spotlight

    // The progress is the player state's own list of step ids, which may be shortened. Throws for faulty content,
    // before anything is changed.
    static void start(const Value& progress, const Value& steps);

    static bool isCompleted() { return completed_; }
    static void setCompletedValue(const Value& progress);  // "completed", or a list that begins so

    static Ref<TutorialStep> runningStep();  // or none

    // --- For the steps

    static void setRunningStep(const Ref<TutorialStep>& step);
    static void finish();

    explicit Tutorial(const Value& steps);
    ~Tutorial() override;

private:
    Value rowOf(const Value& id) const;  // or nothing
    bool isSaved(const Value& id) const;
    std::vector<Value> rowsFrom(const Value& id) const;  // along the chain, to its end
    Ref<TutorialStep> buildChain(const Value& id) const;
    void restoreHud(const Value& resumeId) const;
    void restoreQuests(const Value& resumeId) const;

    inline static bool& completed_ = perGame(false);
    static Ref<Tutorial>& current_;

    std::map<std::string, Value> stepsMap_;
    Value startId_, endId_;
    Ref<TutorialStep> runningStep_;
};

}  // namespace fern
