#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: pictures by their names.
class AssetManager : public Object {};

}  // namespace fern
