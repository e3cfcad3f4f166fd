#pragma once

#include <string_view>

#include "platform/base/Value.h"

// Lists of records, as the player's state holds them.
namespace fern::sandbox {

// The first record whose field has this value; nothing when there is none. A change to it changes the list's.
Value findRow(const Value& list, std::string_view field, const Value& wanted);
void eraseRow(Value list, std::string_view field, const Value& wanted);

bool holds(const Value& list, const Value& item);
void eraseItem(Value list, const Value& item);

}  // namespace fern::sandbox
