/*
 * Holds the one shared notification service, and makes the stub at the first request if nothing is
 * installed.
 */
#include "publisher/extensions/NotificationService.h"

namespace fern {

namespace {
Ref<NotificationService> installed;
}

NotificationService& NotificationService::instance() {
    if (!installed) installed = make<NotificationService>();
    return *installed;
}

void NotificationService::install(const Ref<NotificationService>& extension) { installed = extension; }

}  // namespace fern
