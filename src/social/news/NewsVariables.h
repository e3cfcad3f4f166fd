#pragma once

#include <string_view>

#include "platform/base/Value.h"

// What the news centre is told to make an entry in other players' inboxes. The sender adds "userName" and
// "receiversIDs".
namespace fern::NewsVariables {

// For a row of "c_feed_content". The prefix names the kind of the gift that answers it.
Value ask(const Value& row, std::string_view prefix);
Value invitation(std::string_view senderId);

}  // namespace fern::NewsVariables
