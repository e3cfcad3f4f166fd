#pragma once

#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/render/Renderer.h"

namespace fern::lumencore {

// Lets clips go on and draws their current frame; between two frames, a blend of them. Of a picture many times as large
// as the screen, which is the ground, only what shows.
class ClipRenderer : public Renderer {
public:
    ClipRenderer(RenderBatcher& batcher, const Device& device) : Renderer(batcher), device_(device) {}

    void processRenderable(Renderable& renderable) override;

private:
    void drawBlend(const VariableSpeedClip& clip);
    void drawFrame(const Clip& clip, int offset, double alpha);
    void drawGround(const Clip& clip, TextureResource* texture, std::span<const Vertex> quads, const Placement& place);

    const Device& device_;

    // What shows of the ground stays while the camera rests.
    WeakRef<const ClipAnimationData> ground_;
    Bounds groundPart_;
    std::vector<Vertex> groundQuads_;
};

}  // namespace fern::lumencore
