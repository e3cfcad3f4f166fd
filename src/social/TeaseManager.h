#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the invitation to log in with friends.
class TeaseManager : public Object {};

}  // namespace fern
