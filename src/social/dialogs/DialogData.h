#pragma once

#include <string>
#include <vector>

#include "platform/base/Value.h"

// What the social network's dialogs show. Rows are those of "c_feed_content".
namespace fern::DialogData {

Value ask(const Value& row);
Value invitation();
Value story(const Value& row, const std::vector<Value>& parameters);

}  // namespace fern::DialogData
