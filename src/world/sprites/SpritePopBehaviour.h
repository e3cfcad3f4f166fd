#pragma once

#include "world/sprites/SpriteBehaviour.h"

namespace fern {

// A sprite that goes at a tap. The server is told, and may leave a reward.
class SpritePopBehaviour : public SpriteBehaviour {
public:
    SpritePopBehaviour(InteractiveSprite& sprite, const Value& data);  // [name, value] of each setting

    void performAction() override;

private:
    void remove();

    std::string popAnimation_;
};

}  // namespace fern
