#pragma once

#include "social/context/PlayerModel.h"
#include "social/context/SocialBus.h"

namespace fern {

// What all services of the social layer share.
struct SocialParts {
    Ref<SocialBus> bus = make<SocialBus>();
    Ref<PlayerModel> player = make<PlayerModel>();
};

// The base of what carries out the bus's commands.
class SocialService : public Object {
public:
    explicit SocialService(const SocialParts& parts) : bus_(parts.bus), player_(parts.player) {}

protected:
    const Ref<SocialBus> bus_;
    const Ref<PlayerModel> player_;
};

}  // namespace fern
