#pragma once

#include <vector>

#include "social/neighbours/FriendData.h"

namespace fern {

// A source of neighbours outside the game.
class IFriendBehaviour : public Object {
public:
    virtual void init() = 0;  // begins to gather them
    virtual const std::vector<Ref<FriendData>>& getNeighbours() const = 0;
};

}  // namespace fern
