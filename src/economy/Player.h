#pragma once

#include <string>
#include <string_view>

#include "characters/heroes/Hero.h"
#include "characters/heroes/ICharacterAnimation.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"
#include "world/tasks/CommandList.h"

namespace fern {

// Placeholder: limits, costs, and what is reported of each change.
class Player : public Object, public ICharacterAnimation {
public:
    Value status = Value::object();                 // amounts by name
    Signal<const std::string&, int> statusChanged;  // with the new amount
    Ref<CommandList> commandList;                   // of the hero
    Ref<Hero> hero;                                 // on the map; empty until the player has chosen an avatar

    void add(std::string_view what, int value, std::string_view actionName = {},
             std::string_view orboStatisticSource = {});
    void setCharacteristics(const Value& characteristics);  // {name, amount} of each
    void setCharacteristic(std::string_view what, int value);
    void clearCharacterisitcs();
    int getCharacteristic(std::string_view what) const { return status[what].toInt(); }
    std::string getPlayerNick() const { return {}; }
    Point heroPosition() const;  // (0, 0) without a hero
    void initHero();
    void recreateHero();
    void animateCharacter() override { hero->playIdleAnimation(); }
};

}  // namespace fern
