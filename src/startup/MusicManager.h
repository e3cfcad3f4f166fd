#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: music and ambience.
class MusicManager : public Object {};

}  // namespace fern
