/*
 * Pairs each start-up popup's identifier with the function that creates it; a further notice needs
 * its own row.
 */
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "startup/notices/DuplicateLoginPopup.h"
#include "startup/notices/MobileInternetConnection.h"

namespace fern {

const std::vector<PopupKind> startupPopups = {
    {PopupEnum::DUPLICATE_LOGIN, &DuplicateLoginPopup::create},
    {PopupEnum::RELOAD_POPUP, &MobileInternetConnection::create},
};

}  // namespace fern
