#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "workshop/harbour/HarbourShipPopup.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "workshop/stash/MobileSellPopup.h"
#include "workshop/stash/MobileStashPopup.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

const std::vector<PopupKind> workshopPopups = {
    {PopupEnum::GACHA_POPUP, &MobileGachaPopup::create},
    {PopupEnum::HARBOUR_SHIP_POPUP, &HarbourShipPopup::create},
    {PopupEnum::SELL_FROM_STASH_POPUP, &MobileSellFromStashPopup::create},
    {PopupEnum::SELL_POPUP, &MobileSellPopup::create},
    {PopupEnum::STASH_POPUP, &MobileStashPopup::create},
};

}  // namespace fern
