#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: collectors of food and gold.
class CollectorManager : public Object {};

}  // namespace fern
