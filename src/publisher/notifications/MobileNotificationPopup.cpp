#include "publisher/notifications/MobileNotificationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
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
    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown"});
    addImage("grass_ground_ipad", {-300, 100, 1.3});
    addImage("stone_rune_notification", {-370, 0});
    addImage("squirrel_notification", {-250, 30});

    addStretched(*this, "paper_mobile_horizontal_ipad", {-100, -190, 560, 300});
    addText("hint_2", {-70, -170, 500, 130}, G::cnt->getLockit(invitationText), {.vAlign = IText::MIDDLE});
    GUIAssets::drawImage(*add(make<GUIImage>(), {180, 26}), "resources/currency_magic_rune", true);

    addImage("paper_emboss_ipad", {-60, 166, 0.4})->addListener("touchTap", bind(this, [this] {
                                                                    setDontAskAgain(!tick_->visible());
                                                                }));
    tick_ = addImage("thick_green_ipad", {-56, 160, 0.8});
    tick_->setMouseEnabled(false);
    addText("thick_info", {-16, 146, 470, 40}, G::cnt->getLockit(dontAskText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    setDontAskAgain(false);

    addButton("ok", "button_mobile_red_ipad", {-175, 290}, G::cnt->getLockit(declineText),
              bind(this, &MobileNotificationPopup::handleClose));
    addButton("ok", "button_mobile_green_ipad", {175, 290}, G::cnt->getLockit(allowText), bind(this, [this] {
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
