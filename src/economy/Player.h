#pragma once

#include <string>
#include <string_view>

#include "characters/Hero.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"
#include "world/CommandList.h"

namespace fern {

// Placeholder: what the player owns.
class Player : public Object {
public:
    Value status = Value::object();
    Signal<const std::string&, int> statusChanged;
    Ref<CommandList> commandList;  // of the hero
    Ref<Hero> hero;                // on the map; empty until the player has chosen an avatar

    void add(std::string_view, int, std::string_view = {}) {}
    void setCharacteristics(const Value&) {}
    void setCharacteristic(std::string_view, int) {}
    void clearCharacterisitcs() {}
    int getCharacteristic(std::string_view) const { return 0; }
    std::string getPlayerNick() const { return {}; }
    Point heroPosition() const;  // (0, 0) without a hero
    void recreateHero();
};

}  // namespace fern
