#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: analytics of resources.
class StatisticManager : public Object {};

}  // namespace fern
