#pragma once

#include <string>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the steps of work on an object.
class WorldObjectActionComponent : public Object {
public:
    std::string getCommandType() const { return {}; }
};

}  // namespace fern
