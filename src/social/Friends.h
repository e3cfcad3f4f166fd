#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: neighbours.
class Friends : public Object {
public:
    void addNeighbour(std::string_view) {}
    int getNeighboursCount() const { return 0; }
    static void updateFriendEnergy(std::string_view) {}
};

}  // namespace fern
