#pragma once

#include <map>
#include <vector>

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
    static void forget(unsigned uid);          // only from the player state
    void reset();

    const std::map<unsigned, Ref<InteractiveSprite>>& sprites() const { return sprites_; }  // by uid

private:
    void refreshInactive();

    std::map<unsigned, Ref<InteractiveSprite>> sprites_;
    std::vector<Ref<Sprite>> inactiveSprites_;
};

}  // namespace fern
