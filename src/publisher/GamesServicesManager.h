#pragma once

namespace fern {

// Placeholder: the games services of the device.
class GamesServicesManager {
public:
    static bool signIn(bool) { return false; }
};

}  // namespace fern
