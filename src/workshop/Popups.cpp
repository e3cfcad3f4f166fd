#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

const std::vector<PopupKind> workshopPopups = {
    {PopupEnum::GACHA_POPUP, &MobileGachaPopup::create},
};

}  // namespace fern
