#include "publisher/notifications/MobileNotificationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "publisher/notifications/NotificationManager.h"

namespace fern {

namespace {

constexpr int titleText = 3899;
constexpr int invitationText = 3900;
constexpr int dontAskText = 3901;
constexpr int allowText = 3902;
constexpr int declineText = 3903;

}  // namespace

Ref<MobilePopupWindow> MobileNotificationPopup::create(const Value&) { return make<MobileNotificationPopup>(); }

MobileNotificationPopup::MobileNotificationPopup() {
    const Rectangle page = getPage(*this), view{page.x, page.y, 400, 440};
    const double left = view.right() + 15, width = page.right() - left, middle = left + width / 2;
    addBoardFrame(*this, {.title = titleText});
    addLandscape(*this, view, {.variety = 1});
    addImage("stone_rune_notification", {view.x + 130, view.y + 250, 1.2});
    addImage("squirrel_notification", {view.x + 270, view.y + 300, 1.2});

    addStretched(*this, "card", {left, view.y, width, 360});
    addText("ink", {left + 20, view.y + 14, width - 40, 190}, G::cnt->getLockit(invitationText), {.vAlign = IText::MIDDLE});
    GUIAssets::drawImage(*add(make<GUIImage>(), {middle, view.y + 272, 1.1}), "resources/currency_magic_rune", true);

    addImage("paper_emboss_ipad", {left + 36, 178, 0.4})->addListener("touchTap", bind(this, [this] {
                                                                    setDontAskAgain(!tick_->visible());
                                                                }));
    tick_ = addImage("thick_green_ipad", {left + 40, 172, 0.8});
    tick_->setMouseEnabled(false);
    addText("ink_small", {left + 76, 158, width - 80, 40}, G::cnt->getLockit(dontAskText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    setDontAskAgain(false);

    addButton("ok", "button_mobile_red_ipad", {-175, 300, 1, 0.92}, G::cnt->getLockit(declineText),
              bind(this, &MobileNotificationPopup::handleClose));
    addButton("ok", "button_mobile_green_ipad", {175, 300, 1, 0.92}, G::cnt->getLockit(allowText), bind(this, [this] {
                  answer(bind(G::notificationManager, &NotificationManager::enableNotifications, true));
              }));
    center();
}

MobileNotificationPopup::~MobileNotificationPopup() = default;

void MobileNotificationPopup::setDontAskAgain(bool ticked) {
    tick_->setVisible(ticked);
    G::options->setAllowNotificationsReminder(!ticked);
}

void MobileNotificationPopup::remove() {
    MobilePopupWindow::remove();
    G::notificationManager->setRemindingTimer(true);
}

}  // namespace fern
