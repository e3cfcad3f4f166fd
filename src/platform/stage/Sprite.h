#pragma once

#include "platform/stage/Container.h"
#include "platform/stage/Graphics.h"

namespace fern::platform {

// A container with a drawing of its own below its children.
class Sprite : public Container {
public:
    Sprite();

    Graphics graphics;
    Ref<DisplayObject> hitArea;  // decides in place of the drawing where it is touched, even when hidden
    bool buttonMode = false;     // a hand cursor

    bool covers(Point point) const override;

protected:
    Rectangle ownBounds() const override { return graphics.bounds(); }
    bool ownCovers(Point point) const override;
    void paint(_cairo* canvas) const override { graphics.paint(canvas); }
};

}  // namespace fern::platform
