#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the enemies that guard a piece of land.
class EnemiesFormation : public Object {};

}  // namespace fern
