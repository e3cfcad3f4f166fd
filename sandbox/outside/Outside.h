#pragma once

#include <filesystem>

#include "platform/base/Object.h"
#include "sandbox/outside/social/Grapevine.h"

namespace fern::sandbox {

class StandInGames;
class StandInNotifications;
class StandInPublisher;

// The stand-ins for the services that a phone would bring. The game finds them installed for as long as this lives, and
// they outlast its restarts, as the real ones would. Nothing that they are told leaves the machine.
class Outside {
public:
    explicit Outside(const std::filesystem::path& folder);  // where they keep what one player has with them
    ~Outside();
    Outside(const Outside&) = delete;

    const Ref<Grapevine> grapevine = make<Grapevine>();
    const Ref<StandInPublisher> publisher;  // with the store
    const Ref<StandInGames> games;
    const Ref<StandInNotifications> notifications;
};

}  // namespace fern::sandbox
