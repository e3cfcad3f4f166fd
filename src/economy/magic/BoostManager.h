#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: boosts of map objects.
class BoostManager : public Object {};

}  // namespace fern
