#pragma once

#include "platform/base/Value.h"
#include "platform/run/Timer.h"

namespace fern {

// The kinds of notifications.
struct MT {
    static constexpr const char *ENERGY = "energy", *CROP_GROW = "crop_grow", *HERO_JOB = "hero_job", *DOG = "dog",
                                *COLLECTIONS = "collections", *RECOLLECTION = "recollection",
                                *DISTRIBUTION = "distribution";
};

// Schedules on the device the notifications that the server asks for, and now and then invites a player who has them
// off to turn them on.
class NotificationManager : public Object {
public:
    void init() { setRemindingTimer(); }

    bool notificationEnabled() const;
    void enableNotifications(bool reward = false);
    void disableNotifications();

    void setRemindingTimer(bool reset = false);  // `reset`: the player has just been invited
    // A list of {id, trigger_in} replaces all that is scheduled; an empty one changes nothing.
    void updateNativeQueue(const Value& notifications);

private:
    bool mayRemind() const;
    void remind();

    Ref<platform::Timer> reminder_;
};

}  // namespace fern
