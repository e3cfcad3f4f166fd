#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: the side menu.
class MobileInventorySlider : public GUIContainer {
public:
    void updateAchievementsCount(bool = true) {}
};

}  // namespace fern
