#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

// The base of the widgets on the display list, which lies above the scene.
class VekSprite : public platform::Sprite {
public:
    explicit VekSprite(platform::Container* parent = nullptr, double x = 0, double y = 0,
                       const Ref<platform::DisplayObject>& bitmap = {});

    virtual void destroy();  // ends its tweens, wipes it, and takes it off its parent
    bool isDestroyed() const { return isDestroyed_; }

private:
    bool isDestroyed_ = false;
};

}  // namespace fern
