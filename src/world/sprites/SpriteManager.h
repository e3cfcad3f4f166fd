#pragma once

#include <map>

#include "platform/base/Value.h"
#include "world/sprites/InteractiveSprite.h"

namespace fern {

// The figures on the map that stand on no tile.
class SpriteManager : public Object {
public:
    void init();  // with the village

    void addInactive(const Value& entry);      // [clip, row, column]: only to be looked at
    void addInteractive(const Value& record);  // {uid, id, placement_behaviour}
    void remove(unsigned uid);                 // also from the player state
    void reset();

private:
    std::map<unsigned, Ref<InteractiveSprite>> sprites_;
};

}  // namespace fern
