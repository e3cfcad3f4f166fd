#pragma once

#include <string>

#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

class Tile;
class WorldHudIndicator3d;

// What heroes work on.
class IActionObject {
public:
    virtual Value getExtraCommandParameters() const = 0;  // go into the request that reports the work
    virtual int getGuiX() const = 0;
    virtual int getGuiY() const = 0;
    virtual bool isPlayersActionAvailable() const = 0;
    virtual bool alwaysShowProgressText() const = 0;  // even work of a single step shows how far it is
    virtual Ref<Tile> getTile() const = 0;
    virtual Point getPosition() const = 0;
    virtual const Ref<WorldHudIndicator3d>& getIndicator() const = 0;
    virtual const Ref<lumencore::Node>& getNode() const = 0;
    virtual Signal<>& getDestroyedSignal() = 0;
    virtual std::string getId() const = 0;

protected:
    ~IActionObject() = default;
};

}  // namespace fern
