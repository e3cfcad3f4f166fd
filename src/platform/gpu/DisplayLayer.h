#pragma once

#include "platform/gpu/GlObjects.h"

namespace fern::platform {

class Stage;

// Lays the display list over the game's picture.
class DisplayLayer {
public:
    explicit DisplayLayer(Stage& stage) : stage_(stage) {}

    void draw(Gpu& gpu);  // changes the GPU's state

private:
    void build(Gpu& gpu);
    void rest();

    Stage& stage_;
    Ref<GlTexture> texture_;
    double lastShown_ = 0;  // by the clock, in milliseconds
    Ref<GlProgram> program_;
    Ref<VertexBuffer> corners_;
    Ref<IndexBuffer> indices_;
};

}  // namespace fern::platform
