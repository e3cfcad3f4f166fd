#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the hut of a hero.
class HeroBuilding : public Object {};

}  // namespace fern
