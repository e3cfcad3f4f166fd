#pragma once

#include <string>

#include "economy/locks/CompletitionComponent.h"
#include "quests/triggers/QuestTriggerManager.h"

namespace fern {

class AbstractNotification;

// One running quest: its requirements, its icon in the column, its triggers and the windows that it opens. Only the
// `QuestManager` makes them.
class Quest : public Object {
public:
    enum Type {
        REGULAR,
        TIMED,     // one of its requirements is to wait
        PLOTLINE,  // asks for nothing: a tap on its icon tells a story, and that is its end
    };

    // One that is restored from the player state has started before.
    explicit Quest(const Value& data, bool restore = false);
    ~Quest() override;

    const std::string identifier;
    const std::string title;
    const std::string questGiverImg;
    const Ref<CompletitionComponent> completeComponent;
    Type questType = REGULAR;
    Ref<AbstractNotification> questNotification;  // none once it is done, nor with nothing to do or to tell
    Signal<const std::string&> questDone;

    bool hasRequirements() const { return data_["requirements"].size() > 0; }
    bool isTimed() const { return completeComponent->isTimeQuest(); }
    bool checkIfTriggerTypeExists(std::string_view type) const;  // whether one of its start triggers has this type
    bool isRegular() const;                                      // it has a page in the quest window
    bool canSkip4Hearts() const;
    CompletitionComponent::Requirements getProgress() { return completeComponent->getProgress(); }
    void updateProgressWhenNeeded() { completeComponent->updateProgressWhenNeeded(); }

    void showQuestWindow();
    void showTimeQuestWindow();
    // The first regular quest after a story opens its window by itself.
    bool showWindowIfNecessary();
    void clean();

private:
    void addIcon();
    void removeIcon();
    void showProgress();
    void startPlotline();
    void requirementsMet();
    void report(std::string_view event) const;

    const Value data_;
    const bool restore_;
    QuestTriggers startTriggers_;
    QuestTriggers completeTriggers_;
};

}  // namespace fern
