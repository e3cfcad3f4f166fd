#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the base of all widgets.
class GUIContainer : public Object {
public:
    static void reloadTextures() {}
};

}  // namespace fern
