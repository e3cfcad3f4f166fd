#pragma once

#include <string>

#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"

namespace fern {

// What a sign can float over.
class IWorldInteractive {
public:
    virtual int getGuiX() const = 0;  // where the sign stands, in the world
    virtual int getGuiY() const = 0;
    virtual const Ref<lumencore::Node>& getNode() const = 0;
    virtual void addHudPositionUpdateListener(const Callback<>& listener) = 0;
    virtual void removeHudPositionUpdateListener(const Callback<>& listener) = 0;
    virtual std::string getFriendActionIndicatorId() const = 0;  // the clip of the sign for a friend's help

protected:
    ~IWorldInteractive() = default;
};

}  // namespace fern
