#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

class CompletitionRequirement;
class Quest;
class QuestTrigger;
class UnlockComponent;

// The player's quests and chapters. They are read from the player state once the tutorial is over; from then on the
// game decides when a quest starts and ends, and tells the server.
class QuestManager : public Object {
public:
    static constexpr std::string_view NO_CHAPTER = "none";

    QuestManager();
    ~QuestManager() override;

    bool inited = false;
    bool plotlineJustStarted = false;  // until the quest that follows the story has opened its window

    void init();

    // --- Quests

    const std::vector<Ref<Quest>>& activeQuests() const { return activeQuests_; }  // the oldest first
    const std::set<std::string, std::less<>>& completedQuests() const { return completedQuests_; }
    Ref<Quest> getQuest(std::string_view questId) const;  // empty unless it is active
    int noOfActiveQuests() const { return int(activeQuests_.size()); }
    bool isQuestCompleted(std::string_view questId) const { return completedQuests_.contains(questId); }
    std::vector<std::string> getRegularQuestsIdentifiers() const;  // the newest first, as in the column
    // What the open requirements of this type name, of all active quests.
    std::vector<std::string> getWantedObjects(std::string_view type) const;

    Ref<Quest> addQuest(const std::string& questId, bool restore = false);  // empty for one without a row
    void questDone(const std::string& questId);
    void skipReqWithHearts(std::string_view questId, CompletitionRequirement& requirement, int heartPrice);

    void activateTriggers(const std::vector<Ref<QuestTrigger>>& triggers);  // keeps and applies them
    void deleteTrigger(const std::string& id);

    // --- Chapters

    const Value& chapterInfo() const { return chapterInfo_; }  // the row of the current one, or nothing
    std::string currentChapterId() const;
    int milestonesCount() const { return milestonesCount_; }  // reached in it
    bool isChapterCompleted() const { return milestonesCount_ == int(chapterInfo_["milestones"].size()); }
    bool isCurrentChapterLast() const { return chapterInfo_["next_chapter_id"] == NO_CHAPTER; }
    std::string getChapterIcon() const { return "quests/" + chapterInfo_["chapter_icon"].toText(); }

    void startChapter(std::string_view chapterId);  // nothing for the current one, or an earlier
    void showChapterWindow(std::string_view reachedMilestoneId = {});

private:
    void restoreQuests();
    void lockQuests();
    void endQuestsWithoutGiver();
    void setChapterInfo();
    bool enterChapter(const Value& chapter, int milestonesReached);
    void milestoneReached(const std::string& milestoneId);
    void clean();

    std::vector<Ref<Quest>> activeQuests_;
    std::vector<Ref<Quest>> endedDuringInit_;  // their triggers wait for reports that are still queued
    std::set<std::string, std::less<>> completedQuests_;
    std::map<std::string, Ref<UnlockComponent>> questLocks_;  // of those that have not started
    std::vector<Ref<QuestTrigger>> activeTriggers_;
    Value chapterInfo_;
    int milestonesCount_ = 0;
    std::vector<Ref<UnlockComponent>> milestoneLocks_;  // of the current chapter
};

}  // namespace fern
