#pragma once

#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: progress bars.
class GUIProgressBar : public Object {
public:
    const Ref<lumencore::Node> node = make<lumencore::Node>();
};

}  // namespace fern
