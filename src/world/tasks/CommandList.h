#pragma once

#include "platform/base/Object.h"

namespace fern {

class WalkToTileCommand;

// Placeholder: the work of one hero.
class CommandList : public Object {
public:
    bool isNotBusy() const { return true; }
    void add(const Ref<WalkToTileCommand>&) {}
    void cancelQueue() {}
};

}  // namespace fern
