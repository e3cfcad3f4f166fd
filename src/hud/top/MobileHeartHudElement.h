#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: the counter of hearts inside a window.
class MobileHeartHudElement : public GUIContainer {};

}  // namespace fern
