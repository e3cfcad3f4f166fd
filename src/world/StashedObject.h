#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: one holding of the stash.
class StashedObject : public Object {
public:
    std::string objectId, type;
    int count = 0;

    void placed() {}
};

}  // namespace fern
