#pragma once

#include "platform/stage/Geometry.h"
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
    int getCharacteristic(std::string_view) const { return 0; }
    std::string getPlayerNick() const { return {}; }
    Point heroPosition() const { return {}; }  // (0, 0) without a hero
};

}  // namespace fern
