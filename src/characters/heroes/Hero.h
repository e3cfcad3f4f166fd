#pragma once

#include "world/sprites/Sprite.h"

namespace fern {

// Placeholder: walking, working, and passing the time.
class Hero : public Sprite {
public:
    explicit Hero(const std::string& symbolId) : Sprite(symbolId, "stance", -1) {}
};

}  // namespace fern
