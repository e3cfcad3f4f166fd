#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: how large the interface is on this screen.
class MobileUIScale : public Object {
public:
    double menuScale = 1;
    double effectiveMenuWidth = 1024;
    double topPanelScale = 1;
    double bottomPanelScale = 1;

    void calculateScales() {}
};

}  // namespace fern
