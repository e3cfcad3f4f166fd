/*
 * Loads the table of tutorial steps, finds where a player left off and sets the tutorial going
 * from there. The constructor checks the table; start then cuts the progress back to the last
 * saved step, builds the chain of steps after it, and restores the HUD and quest notifications
 * that the skipped steps had brought. If the last saved step is the end, start goes straight to
 * finish, which sets up the quests and lets the waiting messages through.
 */
#include "quests/tutorial/Tutorial.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/TextFieldLogger.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Blend.h"
#include "quests/tutorial/TutorialNotification.h"
#include "quests/tutorial/TutorialReach.h"
#include "quests/tutorial/TutorialStep.h"
#include "quests/tutorial/TutorialStepFactory.h"
#include "quests/tutorial/TutorialStepType.h"
#include "social/Facebook.h"

namespace fern {

Ref<Blend>& Tutorial::blend = perGame<Ref<Blend>>();
Ref<Tutorial>& Tutorial::current_ = perGame<Ref<Tutorial>>();

// --- The table

Tutorial::Tutorial(const Value& steps) {
    std::vector<Value> rows(steps.items().begin(), steps.items().end());
    // Sorted by number, so 9 comes before 10. If several active rows are marked as start or end,
    // the one with the highest id wins.
    std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["id"].toInt64(); });
    for (const Value& row : rows) {
        stepsMap_[row["id"].toText()] = row;
        if (!row["active"].isTrue()) continue;
        if (row["step_type"] == TutorialStepType::START) startId_ = row["id"];
        if (row["step_type"] == TutorialStepType::END) endId_ = row["id"];
    }
    if (startId_.isNothing() || endId_.isNothing())
        throw Error("Either start tutorial step (id: " + startId_.toText() + ") or end step (id: " + endId_.toText() +
                    ") is undefined");
    // start recognises a finished tutorial by its saved end step. An unsaved one would be cut from
    // the progress, and the player would be sent back into the tutorial.
    if (!isSaved(endId_))
        throw Error("Last tutorial step must have 'save' property set to 'true' (" + endId_.toText() + ")");
}

Tutorial::~Tutorial() = default;

Value Tutorial::rowOf(const Value& id) const {
    const auto found = stepsMap_.find(id.toText());
    // The id "0" stands for no step and ends a chain, as does an id that isn't in the table. Both
    // give an empty value, on which rowsFrom stops.
    return found == stepsMap_.end() || id == "0" ? Value() : found->second;
}

bool Tutorial::isSaved(const Value& id) const {
    const Value row = rowOf(id);
    return row["active"].isTrue() && row["save_step"].isTrue();
}

std::vector<Value> Tutorial::rowsFrom(const Value& id) const {
    std::vector<Value> rows;
    for (Value row = rowOf(id); row.isObject(); row = rowOf(row["next_id"])) {
        // A chain without repeats can't be longer than the table. With three rows linked 1, 2, 3
        // and back to 1, the fourth visit throws instead of looping for ever.
        if (rows.size() == stepsMap_.size()) throw Error("tutorial steps run in a circle (" + row["id"].toText() + ")");
        rows.push_back(row);
    }
    return rows;
}

Ref<TutorialStep> Tutorial::buildChain(const Value& id) const {
    Ref<TutorialStep> first, last;
    for (const Value& row : rowsFrom(id)) {
        const Ref<TutorialStep> step = TutorialStepFactory::create(row);
        // The first step becomes both head and tail; later ones are appended to the tail. An empty
        // chain leaves the tail null and is refused below, like one that stops before an end step.
        last = last ? last->append(step) : first = step;
    }
    if (!last || last->getStepType() != TutorialStepType::END)
        throw Error("tutorial should end with step with specific_type '" + std::string(TutorialStepType::END) + "'");
    return first;
}

// --- Starting

void Tutorial::start(const Value& progress, const Value& steps) {
    const auto tutorial = make<Tutorial>(steps);
    std::size_t kept = progress.items().size();
    while (kept > 0 && !tutorial->isSaved(progress[kept - 1])) --kept;
    const Value lastSaved = kept > 0 ? tutorial->rowOf(progress[kept - 1]) : Value();
    if (lastSaved["step_type"] == TutorialStepType::END) return finish();

    const Value resumeId = kept > 0 ? lastSaved["next_id"] : tutorial->startId_;
    // Built before the HUD is touched, so a broken chain throws while nothing has been changed
    // yet.
    const Ref<TutorialStep> first = tutorial->buildChain(resumeId);
    tutorial->restoreHud(resumeId);
    tutorial->restoreQuests(resumeId);
    if (kept < progress.items().size()) {
        Value(progress).edit().resize(kept);
        G::c2s->fixTutorialProgress(progress.clone());
    }
    TutorialReach::closeMap();

    current_ = tutorial;
    blend = make<Blend>();
    blend->init();
    // Comes last, because a step that begins may need the blend, and setRunningStep relies on
    // current_ being set.
    first->beginStep();
}

void Tutorial::restoreHud(const Value& resumeId) const {
    MobileNormalMode& hud = *G::gui->bottomPanel->normalMode;
    // Replays only what earlier steps added to the HUD, without running them. The step to resume
    // is left out, since it will do its own part; when that is the start step, nothing is added
    // here.
    for (const Value& row : rowsFrom(startId_)) {
        if (row["id"] == resumeId) break;
        const Value& specific = row["specific_properties"];
        if (row["step_type"] == TutorialStepType::ANIMATION && specific[0] == "hud") hud.addElement(specific[1].text());
        if (row["step_type"] == TutorialStepType::START)
            for (const Value& id : specific.items()) hud.addElement(id.text());
    }
    hud.showModeAtTutorial();
}

void Tutorial::restoreQuests(const Value& resumeId) const {
    const Value row = rowOf(resumeId);
    for (const Value& id : row["active_quests"].items())
        G::gui->notificationPanel->addTutorialNotification(
            make<TutorialNotification>(G::cnt->getData(Tables::TUTORIAL_QUEST, id)));
}

// --- Running

Ref<TutorialStep> Tutorial::runningStep() { return current_ ? current_->runningStep_ : nullptr; }

void Tutorial::setRunningStep(const Ref<TutorialStep>& step) { current_->runningStep_ = step; }

// --- The end

void Tutorial::finish() {
    TutorialReach::release();
    setCompletedValue("completed");
    G::questMgr->init();
    G::dispatcher->handleWaitingMessages();
}

void Tutorial::setCompletedValue(const Value& progress) {
    // Progress may be a bare value or a list: "completed" and ["completed"] both count as done, a
    // list that begins with a step's id does not.
    completed_ = (progress.isList() ? progress[0] : progress) == "completed";
    if (!completed_) return;
    Logger::removeLoggerByType<TextFieldLogger>();
    if (G::facebook) G::facebook->bindFb();  // for a player who is logged in
}

}  // namespace fern
