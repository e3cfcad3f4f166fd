#pragma once

#include <string>
#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// What can be tapped, boosted and changed by magic.
class IInteractable {
public:
    virtual const Ref<lumencore::Node>& getNode() const = 0;
    virtual std::vector<Ref<lumencore::Node>> figures() const { return {getNode()}; }  // the nodes that show it
    virtual std::string getActionName() const = 0;  // what a hero would do now; empty for nothing
    virtual std::string getId() const = 0;          // names its content row
    virtual Value getUId() const = 0;               // [column, row], or the id of its saved state
    virtual std::string getType() const = 0;        // "building", "enemy", ...
    virtual Value formatData() const = 0;           // for requests: [its UId, its own parameters]
    virtual void performAction(const Value& boostData = {}) = 0;
    virtual bool hasBeenPointed() const = 0;  // it lies under the pointer
    virtual Signal<>& getDestroyedSignal() = 0;
    virtual void addPositionUpdatedListener(const Callback<>& listener) = 0;
    virtual void removePositionUpdatedListener(const Callback<>& listener) = 0;

protected:
    ~IInteractable() = default;
};

}  // namespace fern
