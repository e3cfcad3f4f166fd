/*
 * Answers how far the player has come with quests, achievements and locks, and opens a quest from
 * its notification. The states read the game's managers directly, without opening a window.
 */
#include "core/G.h"
#include "economy/achievements/Achievement.h"
#include "economy/achievements/AchievementManager.h"
#include "economy/locks/UnlockManager.h"
#include "gui/widgets/GUIImage.h"
#include "hud/quests/AbstractNotification.h"
#include "quests/Quest.h"
#include "quests/QuestManager.h"
#include "sandbox/driver/Words.h"
#include "world/camera/ShowArrow.h"

namespace fern::sandbox {

namespace {

// "ID=2/3" for a running quest, with the progress of its first requirement, or "ID=done".
bool isQuestAt(Playground&, std::string_view wanted) {
    const std::string id(wanted.substr(0, wanted.find('=')));
    // Completed quests are asked first, so a finished one matches "ID=done" and no progress text.
    if (G::questMgr->isQuestCompleted(id)) return wanted == id + "=done";
    const Ref<Quest> quest = G::questMgr->getQuest(id);
    const auto requirements = quest ? quest->getProgress() : CompletitionComponent::Requirements();
    // A quest that is not running has no requirements here and so matches nothing. Only the first
    // requirement counts, even if the quest has several.
    return !requirements.empty() && wanted == id + "=" + requirements.front()->getProgressText();
}

void openQuest(Playground&, Line& line) {
    const Ref<Quest> quest = G::questMgr->getQuest(line.takeWord("the quest"));
    if (!quest) throw Error("This quest is not running.");
    // The tap event goes straight to the notification's node, so no place on the screen has to be
    // found for it.
    Ref(quest->questNotification->frame->node)->dispatch("touchTap");
}

bool isClaimable(Playground&, std::string_view id) {
    const Ref<Achievement> achievement = G::achvMgr->getAchievement(id);
    return achievement && achievement->completeComponent->unfinishedRequirements() == 0;
}

}  // namespace

extern const Words goalWords = {
    .lines = {{"quest", openQuest}},
    .states =
        {
            {"quest", isQuestAt},
            {"claimable", isClaimable},
            {"arrow", [](Playground&, std::string_view) { return G::showArrow->isShown(); }},
            {"locked",
             [](Playground&, std::string_view id) {
                 // The manager answers with a value, and only an object among its answers counts
                 // as locked.
                 return G::unlockMgr->isLocked({{"id", id}}).isObject();
             }},
        },
};

}  // namespace fern::sandbox
