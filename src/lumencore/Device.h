#pragma once

#include "platform/base/Object.h"

namespace fern::lumencore {

// Placeholder: the renderer.
class Device : public Object {};

}  // namespace fern::lumencore
