#include "friends/account/MobileChooseSavedVillagePopup.h"
#include "friends/account/MobileFacebookTeasePopup.h"
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

const std::vector<PopupKind> friendsPopups = {
    {PopupEnum::CHOOSE_SAVE_POPUP, &MobileChooseSavedVillagePopup::create},
    {PopupEnum::FACEBOOK_TEASE, &MobileFacebookTeasePopup::create},
};

}  // namespace fern
