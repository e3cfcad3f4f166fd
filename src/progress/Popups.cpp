/*
 * Builds the table that ties popup identifiers to the functions that open the matching windows,
 * for the progress part of the game: options, heroes, quests, story, rewards, tutorial and
 * identity. Each row pairs a PopupEnum value with the address of a static create function, so code
 * that holds only the identifier and a list of arguments can make the window without knowing its
 * class. No window is made here.
 */
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "progress/achievements/MobileAchievementPopup.h"
#include "progress/daily/MobileDailyRewardsPopup.h"
#include "progress/happiness/MobileHappinessLevelUpPopup.h"
#include "progress/happiness/MobileLackOfHappinessPopup.h"
#include "progress/heroes/MobileHeroCrewPopup.h"
#include "progress/heroes/MobileHeroJobPopup.h"
#include "progress/heroes/MobileHeroJobUnlockedPopup.h"
#include "progress/heroes/MobileNewHeroPopup.h"
#include "progress/identity/MobileChooseAvatarPopup.h"
#include "progress/identity/MobileLanguageChoosePopup.h"
#include "progress/identity/MobileNickNamePopup.h"
#include "progress/levels/MobileLevelUpPopup.h"
#include "progress/quests/MobileQuestAwaitPopup.h"
#include "progress/quests/MobileQuestCompletedPopup.h"
#include "progress/quests/MobileQuestPopup.h"
#include "progress/settings/MobileOptionsPopup.h"
#include "progress/settings/MobileSupportPopup.h"
#include "progress/story/MobileChapterPopup.h"
#include "progress/story/MobileDialogPopup.h"
#include "progress/story/MobilePlotStartPopup.h"
#include "progress/tutorial/MobileTutorialBeginPopup.h"
#include "progress/tutorial/MobileTutorialExperiencePopup.h"
#include "progress/tutorial/MobileTutorialGoldPopup.h"
#include "progress/tutorial/MobileTutorialModalPopup.h"
#include "progress/tutorial/MobileTutorialRunesPopup.h"
#include "progress/tutorial/MobileTutorialSwordsPopup.h"
#include "progress/tutorial/MobileTutorialWandsPopup.h"

namespace fern {

// The rows hold addresses only, so a create function runs when its popup is asked for, not when
// the table is built. Each create must have the signature that PopupKind stores; the daily rewards
// one, for instance, takes a const Value& with the arguments and returns a Ref<MobilePopupWindow>.
// Rows without news leave that field at its default. The vector is filled during static
// initialization, whose order between source files is not fixed, so other static initializers must
// not read it. A const at namespace scope is private to its source file unless declared extern
// first, so that declaration has to be included above.
const std::vector<PopupKind> progressPopups = {
    {PopupEnum::OPTIONS_POPUP, &MobileOptionsPopup::create},
    {PopupEnum::SUPPORT_POPUP, &MobileSupportPopup::create},

    {PopupEnum::HERO_CREW_POPUP, &MobileHeroCrewPopup::create, news},
    {PopupEnum::HERO_PRODUCTION_POPUP, &MobileHeroJobPopup::create},
    {PopupEnum::HERO_PRODUCTION_UNLOCKED_POPUP, &MobileHeroJobUnlockedPopup::create, news},
    {PopupEnum::NEW_HERO_POPUP, &MobileNewHeroPopup::create, news},

    {PopupEnum::QUEST_POPUP, &MobileQuestPopup::create, news},
    {PopupEnum::QUEST_AWAIT_POPUP, &MobileQuestAwaitPopup::create, news},
    {PopupEnum::QUEST_COMPLETED_POPUP, &MobileQuestCompletedPopup::create, news},
    {PopupEnum::CHAPTER_POPUP, &MobileChapterPopup::create, news},
    {PopupEnum::DIALOG_POPUP, &MobileDialogPopup::create, news},
    {PopupEnum::PLOTLINE_START_POPUP, &MobilePlotStartPopup::create, news},
    {PopupEnum::LEVEL_UP_POPUP, &MobileLevelUpPopup::create, news},
    {PopupEnum::ACHIEVEMENT_POPUP, &MobileAchievementPopup::create},
    {PopupEnum::DAILY_REWARDS_POPUP, &MobileDailyRewardsPopup::create, news},
    {PopupEnum::HAPPINESS_LEVEL_UP_POPUP, &MobileHappinessLevelUpPopup::create, news},
    {PopupEnum::OUT_OF_HAPPINESS_POPUP, &MobileLackOfHappinessPopup::create},
    {PopupEnum::TUTORIAL_BEGIN, &MobileTutorialBeginPopup::create},
    {PopupEnum::TUTORIAL_MODAL, &MobileTutorialModalPopup::create},
    {PopupEnum::TUTORIAL_GOLD, &MobileTutorialGoldPopup::create},
    {PopupEnum::TUTORIAL_EXPERIENCE, &MobileTutorialExperiencePopup::create},
    {PopupEnum::TUTORIAL_WANDS, &MobileTutorialWandsPopup::create},
    {PopupEnum::TUTORIAL_RUNES, &MobileTutorialRunesPopup::create},
    {PopupEnum::TUTORIAL_SWORDS, &MobileTutorialSwordsPopup::create},
    {PopupEnum::CHOOSE_AVATAR_POPUP, &MobileChooseAvatarPopup::create, news},
    {PopupEnum::LANGUAGE_CHOOSE, &MobileLanguageChoosePopup::create},
    {PopupEnum::VILLAGE_NAME_POPUP, &MobileNickNamePopup::create},
};

}  // namespace fern
