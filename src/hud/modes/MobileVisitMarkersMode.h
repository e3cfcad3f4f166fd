#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

// While the player looks at the help that a friend has left.
class MobileVisitMarkersMode : public StripMode {
public:
    explicit MobileVisitMarkersMode(double scale) : StripMode(FRIEND_MARKERS, scale) {}

    void updateTexts() override;

private:
    void leave() override;
};

}  // namespace fern
