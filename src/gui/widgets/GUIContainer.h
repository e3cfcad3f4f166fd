#pragma once

#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: the base of all widgets.
class GUIContainer : public Object {
public:
    const Ref<lumencore::Node> node = make<lumencore::Node>();

    static void reloadTextures() {}
};

}  // namespace fern
