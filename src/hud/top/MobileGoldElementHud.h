#pragma once

#include "gui/widgets/GUIImage.h"
#include "hud/top/MobileResourceElementHud.h"

namespace fern {

// The counter of gold, to which sold goods send their coins.
class MobileGoldElementHud : public MobileResourceElementHud {
public:
    MobileGoldElementHud() : MobileResourceElementHud("gold", "gold_upper_bar") {}

    // Of the coin, on the screen.
    Point getGoldCoords() const { return {double(slot_.icon->derivedX()), double(slot_.icon->derivedY())}; }
};

}  // namespace fern
