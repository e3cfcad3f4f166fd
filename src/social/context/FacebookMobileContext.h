#pragma once

#include <vector>

#include "social/context/SocialService.h"

namespace fern {

namespace platform {
class Container;
}

// Puts the social layer together: makes its services, native ones where the device has them, and says which event of
// the bus runs which command.
class FacebookMobileContext : public Object {
public:
    FacebookMobileContext(const Ref<SocialBus>& bus, const Ref<platform::Container>& rootView);

private:
    template<class T>
    Ref<T> keep(const Ref<T>& service) {
        services_.push_back(service);
        return service;
    }

    std::vector<Ref<Object>> services_;
};

}  // namespace fern
