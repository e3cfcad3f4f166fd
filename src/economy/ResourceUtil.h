#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the kinds of resources.
class ResourceUtil : public Object {};

}  // namespace fern
