#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "progress/achievements/MobileAchievementPopup.h"
#include "progress/daily/MobileDailyRewardsPopup.h"
#include "progress/happiness/MobileHappinessLevelUpPopup.h"
#include "progress/happiness/MobileLackOfHappinessPopup.h"
#include "progress/levels/MobileLevelUpPopup.h"

namespace fern {

const std::vector<PopupKind> progressPopups = {
    {PopupEnum::LEVEL_UP_POPUP, &MobileLevelUpPopup::create},
    {PopupEnum::ACHIEVEMENT_POPUP, &MobileAchievementPopup::create},
    {PopupEnum::DAILY_REWARDS_POPUP, &MobileDailyRewardsPopup::create},
    {PopupEnum::HAPPINESS_LEVEL_UP_POPUP, &MobileHappinessLevelUpPopup::create},
    {PopupEnum::OUT_OF_HAPPINESS_POPUP, &MobileLackOfHappinessPopup::create},
};

}  // namespace fern
