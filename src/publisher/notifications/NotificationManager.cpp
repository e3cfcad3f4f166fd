/*
 * Runs the repeated invitation to allow notifications, and fills the device's queue of local ones.
 * The invitation depends on mayRemind, which is asked both when the timer is set and when it
 * fires. The queue is rebuilt as a whole from the wanted list, each entry completed from its row
 * in the content table.
 */
#include "publisher/notifications/NotificationManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/Options.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "platform/run/Clock.h"
#include "publisher/extensions/NotificationService.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using platform::Clock;

namespace {

Value toSchedule(const Value& wanted, int badgeNumber) {
    Value notification{
        {"start", Value::date(double(Clock::millisecondsSince1970()) + wanted["trigger_in"].toReal() * 1000)},
        {"id", wanted["id"]},
        {"badge_number", badgeNumber}};
    const Value row = G::cnt->getData(Tables::NOTIFICATION, wanted["id"]);
    if (!row["repeat"].isMissing() && row["repeat"] != "unset") notification.set("repeat", row["repeat"]);
    // The extras are pairs of name and value. A message holds the key of a text, looked up here;
    // sound and image pass unchanged, and other names are skipped.
    for (const Value& pair : row["extra"].items()) {
        if (pair[0] == "message") notification.set("message", G::cnt->getLockit(pair[1]));
        if (pair[0] == "sound" || pair[0] == "image") notification.set(pair[0].text(), pair[1]);
    }
    return notification;
}

}  // namespace

bool NotificationManager::notificationEnabled() const { return G::isEffectActive(GlobalEffects::ALLOW_NOTIFICATIONS); }

void NotificationManager::enableNotifications(bool reward) { G::c2s->enableNotifications(reward); }

void NotificationManager::disableNotifications() {
    // The effect leaves the local list at once, without waiting for the server.
    std::erase(G::globalEffects.edit(), Value(GlobalEffects::ALLOW_NOTIFICATIONS));
    if (NotificationService::instance().isSupported()) NotificationService::instance().cancelLocal();
    G::c2s->disableNotifications();
}

// --- The invitation

bool NotificationManager::mayRemind() const {
    return Tutorial::isCompleted() && !notificationEnabled() && G::options->allowNotificationsReminder() &&
           !G::isEffectActive(GlobalEffects::NOTIFICATION_REWARD);
}

void NotificationManager::setRemindingTimer(bool reset) {
    if (!mayRemind()) return;
    const std::int64_t interval = G::cnt->getParameter("notification_remind").toInt(), now = Clock::secondsSince1970();
    if (interval <= 0) return;  // it would come back at once, for ever
    if (reset) G::options->setLastNotificationsReminder(now);

    // Holding the stored time between 0 and now keeps the wait within one interval, even if the
    // clock has been set back. With an interval of 86400 and a reminder 3600 seconds ago, 82800
    // remain.
    const std::int64_t wait =
        std::clamp<std::int64_t>(G::options->lastNotificationsReminder(), 0, now) + interval - now;
    if (wait <= 0) return remind();
    // Without this, the earlier timer could still fire beside the new one.
    if (reminder_) reminder_->stop();
    reminder_ = make<platform::Timer>(double(wait) * 1000, 1);
    reminder_->ticked.add(bind(this, &NotificationManager::remind));
    reminder_->start();
}

void NotificationManager::remind() {
    // Asked again, as the player may have allowed notifications or refused reminders while the
    // timer ran.
    if (mayRemind()) G::popwMgr->addPopup(PopupEnum::NOTIFICATION_REMINDER);
}

// --- What the device shows

void NotificationManager::updateNativeQueue(const Value& notifications) {
    NotificationService& service = NotificationService::instance();
    if (!service.isSupported() || !G::hasBeenInitialized || notifications.items().empty()) return;

    service.cancelLocal();
    std::vector<Value> byTime(notifications.items().begin(), notifications.items().end());
    // Badge numbers must rise in the order of firing: delays of 300, 60 and 120 get badges 3, 1
    // and 2. Equal delays keep the order of the list.
    std::ranges::stable_sort(byTime, {}, [](const Value& wanted) { return wanted["trigger_in"].toInt64(); });
    int badgeNumber = 0;
    for (const Value& wanted : byTime) service.scheduleLocal(toSchedule(wanted, ++badgeNumber));
}

}  // namespace fern
