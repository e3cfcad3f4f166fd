#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: local notifications.
class NotificationManager : public Object {
public:
    void init() {}
    void enableNotifications(bool = false) {}
    void disableNotifications() {}
    void updateNativeQueue(const Value&) {}
};

}  // namespace fern
