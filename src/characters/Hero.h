#pragma once

#include "world/Sprite.h"

namespace fern {

// Placeholder: walking, working, and passing the time.
class Hero : public Sprite {
public:
    explicit Hero(const std::string& symbolId) : Sprite(symbolId) { clip->playAnimation("stance"); }
};

}  // namespace fern
