#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: weighted choices.
class RandomUtil : public Object {};

}  // namespace fern
