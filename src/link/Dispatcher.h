#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what the server says.
class Dispatcher : public Object {};

}  // namespace fern
