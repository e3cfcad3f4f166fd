#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the cauldron.
class Couldron : public Object {};

}  // namespace fern
