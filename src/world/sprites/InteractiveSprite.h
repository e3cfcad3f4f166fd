#pragma once

#include "world/sprites/Sprite.h"

namespace fern {

// Placeholder: figures that the server sends, and what a tap on them does.
class InteractiveSprite : public Sprite {
public:
    explicit InteractiveSprite(const Value& record);
};

}  // namespace fern
