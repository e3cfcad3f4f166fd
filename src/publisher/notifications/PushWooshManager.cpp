/*
 * Links the push service's signals to their handlers, and tags the device by store, size and
 * spending. registerDevice makes the listener before it calls the service, so a token granted
 * during registration is not missed. The full set of tags goes out when a token is granted;
 * updatePaymentsTags can also be called by itself.
 */
#include "publisher/notifications/PushWooshManager.h"

#include "core/G.h"
#include "core/log/Logger.h"
#include "platform/base/Numbers.h"
#include "platform/io/Formats.h"
#include "platform/stage/Stage.h"
#include "publisher/extensions/NotificationService.h"
#include "publisher/store/IInAppPurchase.h"
#include <cmath>

namespace fern {

namespace {

std::int64_t centsPaid() { return G::playerState["preciousness_level"].toInt(); }

void setTags() {
    constexpr double inchesOfATablet = 7;
    // The screen's diagonal in inches: 1536 by 2048 pixels at 264 dots per inch is 2560 / 264,
    // about 9.7, and counts as a tablet.
    const double inches =
        std::hypot(G::stage->fullScreenWidth(), G::stage->fullScreenHeight()) / G::stage->dotsPerInch();
    NotificationService& service = NotificationService::instance();
    service.setStringTag("SalesModel", "F2P");
    service.setStringTag("Store", G::iapMgr->getStoreType());
    service.setStringTag("DeviceType", inches >= inchesOfATablet ? "Tablet" : "Phone");
    if (PushWooshManager::firstLaunch) service.setStringTag("Stage", "Launched");
    // Adding 0 sends the present total. It comes last, so that for a paying player "Monetized"
    // follows any "Launched".
    if (centsPaid() > 0) PushWooshManager::updatePaymentsTags(0);
}

}  // namespace

PushWooshManager::PushWooshManager() {
    NotificationService& service = NotificationService::instance();
    service.tokenGranted.add(bind(this, &setTags));
    service.permissionRefused.add(
        bind(this, [](const std::string& why) { Logger::warn("Push register error: " + why); }));
    service.pushReceived.add(bind(this, [](const Value& push) { Logger::info("Push received: " + writeJson(push)); }));
}

void PushWooshManager::registerDevice() {
    // Made once and kept, so a repeated registration does not connect the handlers twice.
    if (!listener_) listener_ = make<PushWooshManager>();
    NotificationService::instance().onDeviceReady();
    NotificationService::instance().registerForPushNotifications();
}

void PushWooshManager::updatePaymentsTags(int cents) {
    NotificationService::instance().setStringTag("Stage", "Monetized");
    NotificationService::instance().setIntTag("Payments", cutToInt(centsPaid() + cents));
}

}  // namespace fern
