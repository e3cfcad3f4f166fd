#pragma once

#include "characters/heroes/Hero.h"
#include "characters/heroes/ICharacterAnimation.h"
#include "world/tasks/CommandList.h"

namespace fern {

// A hero who lives in a hut of the village, and shares the player's work.
class VillageDude : public Object, public ICharacterAnimation {
public:
    VillageDude(const Value& record, Point place);  // its record is {id, orientation}

    Ref<Hero> hero;
    Ref<CommandList> commandList;

    void animateCharacter() override { hero->playIdleAnimation(); }
    void destroy();
};

}  // namespace fern
