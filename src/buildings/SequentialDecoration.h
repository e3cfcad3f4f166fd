#pragma once

#include "buildings/Decoration.h"

namespace fern {

// Placeholder: paths, fences and rivers, which join up.
class SequentialDecoration : public Decoration {};

}  // namespace fern
