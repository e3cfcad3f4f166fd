#pragma once

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include <string>

namespace fern {

// What the device shows while the game is closed. This class is the stub, which shows nothing; a device that does
// installs a subclass before the game starts.
class NotificationService : public Object {
public:
    static NotificationService& instance();
    static void install(const Ref<NotificationService>& extension);  // an empty one brings the stub back

    // --- Local notifications: {start, id, badge_number}, and perhaps `repeat`, `message`, `sound` and `image`

    virtual bool isSupported() const { return false; }
    virtual bool scheduleLocal(const Value& /*notification*/) { return false; }
    virtual bool cancelLocal() { return false; }  // all of them

    // --- The client of the push service

    Signal<> tokenGranted;
    Signal<const std::string&> permissionRefused;  // why
    Signal<const Value&> pushReceived;

    virtual void onDeviceReady() {}
    virtual void registerForPushNotifications() {}
    virtual void setStringTag(std::string_view /*name*/, std::string_view /*text*/) {}
    virtual void setIntTag(std::string_view /*name*/, int /*number*/) {}
};

}  // namespace fern
