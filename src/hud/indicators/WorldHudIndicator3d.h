#pragma once

#include <string_view>

#include "hud/indicators/BaseHudIndicator.h"

namespace fern {

class IWorldInteractive;

// Placeholder: the sign that floats over an object.
class WorldHudIndicator3d : public BaseHudIndicator {
public:
    explicit WorldHudIndicator3d(IWorldInteractive*) {}

    void show(std::string_view) {}
    void setVisible(bool) {}
    void setPosition(double, double) {}
    void updateDisplayPosition() {}
};

}  // namespace fern
