#pragma once

namespace fern {

// Placeholder: push notifications.
class PushWooshManager {
public:
    inline static bool firstLaunch = false;

    static void registerDevice() {}
};

}  // namespace fern
