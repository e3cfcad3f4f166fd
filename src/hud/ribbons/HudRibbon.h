#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

class WorldObject;

// Placeholder: the ribbons of buttons over an object.
class HudRibbon {
public:
    static void createEditRibbon(const Ref<WorldObject>&, const Callback<>&) {}
    static void createBoostRibbon(const Ref<WorldObject>&, const Value&) {}
    static void createStateChangeRibbon(const Ref<WorldObject>&, const Value&) {}
    static bool isAtObject(const Ref<WorldObject>&) { return false; }
    static void destroyIfNotAtObject(const Ref<WorldObject>&) {}
};

}  // namespace fern
