#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

// Names that other people have given themselves enter the game through here, with 256 letters at most: the time to lay
// out a text grows with the square of its length.
namespace fern {

std::string foreignName(std::string_view name);
void shortenNames(Value user);  // the record of a user of the social network

}  // namespace fern
