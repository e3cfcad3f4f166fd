#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the minigame of tapping enemies.
class MinigameManager : public Object {};

}  // namespace fern
