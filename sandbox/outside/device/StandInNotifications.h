#pragma once

#include "platform/run/Loop.h"
#include "publisher/extensions/NotificationService.h"

namespace fern::sandbox {

// Keeps what a phone would show and what its push service would be told, and shows none of it.
class StandInNotifications : public NotificationService {
public:
    std::vector<Value> scheduled;
    Value tags = Value::object();

    bool isSupported() const override { return true; }
    bool scheduleLocal(const Value& notification) override {
        scheduled.push_back(notification);
        return true;
    }
    bool cancelLocal() override {
        scheduled.clear();
        return true;
    }

    void registerForPushNotifications() override {
        platform::Loop::deliver(bind(this, [this] { tokenGranted.dispatch(); }));
    }
    void setStringTag(std::string_view name, std::string_view text) override { tags.set(name, text); }
    void setIntTag(std::string_view name, int number) override { tags.set(name, number); }
};

}  // namespace fern::sandbox
