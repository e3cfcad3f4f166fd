#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the sending of analytics records.
class StatisticMediator : public Object {};

}  // namespace fern
