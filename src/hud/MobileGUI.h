#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the panels over the map.
class MobileGUI : public Object {
public:
    void reinitAfterReload() {}
};

}  // namespace fern
