#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// A record of the social network for the log, without the tokens that its members or addresses may hold.
std::string failureText(const Value& record);

}  // namespace fern
