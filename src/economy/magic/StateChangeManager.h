#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what the magic wand changes.
class StateChangeManager : public Object {};

}  // namespace fern
