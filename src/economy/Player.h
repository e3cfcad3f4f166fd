#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: what the player owns.
class Player : public Object {
public:
    Value status = Value::object();
    Signal<const std::string&, int> statusChanged;

    void add(std::string_view, int, std::string_view = {}) {}
    void setCharacteristics(const Value&) {}
    void clearCharacterisitcs() {}
    std::string getPlayerNick() const { return {}; }
};

}  // namespace fern
