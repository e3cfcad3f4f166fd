#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: packets that the player buys.
class PacketsUtil : public Object {
public:
    Value getPacket(std::string_view, std::string_view) const { return Value::object(); }
    bool isQuestPacket(const Value&) const { return false; }
};

}  // namespace fern
