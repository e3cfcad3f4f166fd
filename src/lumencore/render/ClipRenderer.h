#pragma once

#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/render/Renderer.h"

namespace fern::lumencore {

// Lets clips go on and draws their current frame; between two frames, a blend of them.
class ClipRenderer : public Renderer {
public:
    using Renderer::Renderer;

    void processRenderable(Renderable& renderable) override;

private:
    void drawBlend(const VariableSpeedClip& clip);
    void drawFrame(const Clip& clip, int offset, double alpha);
};

}  // namespace fern::lumencore
