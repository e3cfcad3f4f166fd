#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the layers of the picture.
class Layers : public Object {};

}  // namespace fern
