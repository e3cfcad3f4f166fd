#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the signs over objects of the map.
class IndicatorManager : public Object {};

}  // namespace fern
