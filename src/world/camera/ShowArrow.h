#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the arrow that points at things in the tutorial.
class ShowArrow : public Object {};

}  // namespace fern
