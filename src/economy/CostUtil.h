#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: costs and rewards.
class CostUtil : public Object {};

}  // namespace fern
