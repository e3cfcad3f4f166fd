/*
 * Lists the notification popups for the window system, pairing each popup's name with the function
 * that creates it and its kind.
 */
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "publisher/notifications/MobileNotificationPopup.h"
#include "publisher/notifications/MobileNotificationRewardPopup.h"

namespace fern {

const std::vector<PopupKind> publisherPopups = {
    {PopupEnum::NOTIFICATION_REMINDER, &MobileNotificationPopup::create, news},
    {PopupEnum::NOTIFICATION_REWARD, &MobileNotificationRewardPopup::create, news},
};

}  // namespace fern
