#pragma once

#include <string>

#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/scene/Node.h"

namespace fern {

class Tile;

// Placeholder: figures on the map that stand on no tile: their modes, taps and signs.
class Sprite : public Object {
public:
    // Plays its animation for ever, or stands still with 0 repeats.
    explicit Sprite(const std::string& symbolId, const std::string& animation = "1", int repeats = 0);

    const Ref<lumencore::Node> node = make<lumencore::Node>();
    const Ref<lumencore::VariableSpeedClip> clip;

    Ref<Tile> getTile() const;  // where it stands, or the nearest
    virtual void destroy() { node->detachFromParent(); }
};

}  // namespace fern
