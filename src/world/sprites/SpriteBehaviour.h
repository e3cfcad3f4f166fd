#pragma once

#include "world/sprites/InteractiveSprite.h"

namespace fern {

// What a tap on a sprite does. The plain one calls the hero over.
class SpriteBehaviour : public Object {
public:
    explicit SpriteBehaviour(InteractiveSprite& sprite);

    virtual void performAction();
    virtual std::string getIndicatorClipName() const { return {}; }
    bool showIndicator() const { return !getIndicatorClipName().empty(); }

protected:
    const WeakRef<InteractiveSprite> sprite_;  // its owner
};

}  // namespace fern
