#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the queue of files.
class LoadingManager : public Object {};

}  // namespace fern
