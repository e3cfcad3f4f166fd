#include "characters/land/MobileExpansionBuyPopup.h"
#include "characters/land/MobileExpansionLockedPopup.h"
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

const std::vector<PopupKind> charactersPopups = {
    {PopupEnum::EXPANSION_BUY_POPUP, &MobileExpansionBuyPopup::create},
    {PopupEnum::EXPANSION_LOCKED_POPUP, &MobileExpansionLockedPopup::create},
};

}  // namespace fern
