#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: villagers.
class VillagePeopleManager : public Object {
public:
    Signal<const std::string&> newVillagerAdded;

    void destroyVillagers() {}
};

}  // namespace fern
