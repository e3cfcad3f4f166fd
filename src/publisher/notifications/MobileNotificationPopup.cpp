/*
 * Builds the window that invites the player to turn notifications on, with a tick box against
 * further invitations. The constructor places the speech, the box and the buttons relative to one
 * rectangle of words, so they move together. The tick box writes straight to the options, while
 * the green button goes through the notification manager. Removing the window starts the reminder
 * interval afresh.
 */
#include "publisher/notifications/MobileNotificationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/Speech.h"
#include "publisher/notifications/NotificationManager.h"

namespace fern {

namespace {

constexpr int titleText = 3899;
constexpr int invitationText = 3900;
constexpr int dontAskText = 3901;
constexpr int allowText = 3902;
constexpr int declineText = 3903;
constexpr const char* rewardPicture = "resources/premium_2";

}  // namespace

Ref<MobilePopupWindow> MobileNotificationPopup::create(const Value&) { return make<MobileNotificationPopup>(); }

MobileNotificationPopup::MobileNotificationPopup() {
    addBoardFrame(*this, {.title = titleText});
    // The words are 460 wide and end 24 short of the page's right edge, since 484 - 460 = 24.
    const Rectangle page = getPage(*this), words{page.right() - 484, page.y + 40, 460, 330};
    addLandscape(*this, page, {.picture = "view_sky", .variety = 1, .trees = Trees::left});
    addImage("stone_rune_notification", {words.x - 336, 126, 1.3});
    addImage("grass_shadow_ipad", {words.x - 150, 274, 0.9});
    addImage("squirrel_portrait_connection", {words.x - 150, 190});

    addSpeech(*this, words, 92, Tail::left);
    addText("ink", {words.x + 24, words.y + 16, words.width - 48, 124}, G::cnt->getLockit(invitationText),
            {.vAlign = IText::MIDDLE});
    GUIAssets::drawImage(*add(make<GUIImage>(), {words.center().x, words.y + 200, 0.76}), rewardPicture, true);
    const Point box{words.x + 60, words.bottom() - 46};
    addImage("paper_emboss_ipad", {box.x, box.y, 0.4})->addListener("touchTap", bind(this, [this] {
                                                                        setDontAskAgain(!tick_->visible());
                                                                    }));
    tick_ = addImage("thick_green_ipad", {box.x + 4, box.y - 6, 0.8});
    // The tick lies over the box, so it has to let touches through to the box's own listener.
    tick_->setMouseEnabled(false);
    addText("ink_small", {box.x + 42, box.y - 20, words.right() - box.x - 58, 40}, G::cnt->getLockit(dontAskText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    // Starts unticked, which also writes to the options that reminders are allowed.
    setDontAskAgain(false);

    // Two buttons share the width of the words with 14 between them: (460 - 14) / 2 = 223 each.
    const double width = (words.width - 14) / 2, y = words.bottom() + 30;
    addButton("ok", "button_mobile_red_ipad", buttonPlace({words.x, y, width, 80}), G::cnt->getLockit(declineText),
              bind(this, &MobileNotificationPopup::handleClose));
    addButton("ok", "button_mobile_green_ipad", buttonPlace({words.right() - width, y, width, 80}),
              G::cnt->getLockit(allowText), bind(this, [this] {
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
    // Counts the interval from now, whatever the answer was. If the box is ticked,
    // setRemindingTimer returns before it records the time or starts a timer.
    G::notificationManager->setRemindingTimer(true);
}

}  // namespace fern
