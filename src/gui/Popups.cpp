/*
 * Lists popup kinds, each paired with the function that creates it; the table holds function
 * pointers, so listing a kind builds nothing.
 */
#include "gui/dialogs/MobileConfirmPopup.h"
#include "gui/dialogs/MobileShowMeInfo.h"
#include "gui/news/NewsPopup.h"
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

const std::vector<PopupKind> guiPopups = {
    {PopupEnum::CONFIRM_POPUP, &MobileConfirmPopup::create},
    {PopupEnum::NEWS_POPUP, &NewsPopup::create, news},
    {PopupEnum::SHOW_ME_POPUP, &MobileShowMeInfo::create},
};

}  // namespace fern
