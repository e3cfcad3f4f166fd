#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: sound effects.
class SoundEffectManager : public Object {};

}  // namespace fern
