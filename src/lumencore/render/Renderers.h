#pragma once

#include "lumencore/material/MaterialDistanceFieldOutline.h"
#include "lumencore/render/Renderer.h"
#include "platform/stage/Sprite.h"

namespace fern::lumencore {

class Device;
class Text;

class ImageRenderer : public Renderer {
public:
    using Renderer::Renderer;
    void processRenderable(Renderable& renderable) override;
};

// A quad a letter; below all letters another one for each outline. Texts that look alike and follow on one another
// share a batch.
class TextRenderer : public Renderer {
public:
    using Renderer::Renderer;
    void beginFrame() override { material_ = nullptr; }
    void processRenderable(Renderable& renderable) override;

private:
    void drawLayer(const Text& text, float layer);

    Ref<MaterialDistanceFieldOutline> material_;  // with which the last text was drawn
};

class NativeTextRenderer : public Renderer {
public:
    using Renderer::Renderer;
    void processRenderable(Renderable& renderable) override;
};

class ShapeRenderer : public Renderer {
public:
    using Renderer::Renderer;
    void processRenderable(Renderable& renderable) override;
};

// Particles are born here, and moved by the GPU.
class ParticlesRenderer : public Renderer {
public:
    using Renderer::Renderer;
    void processRenderable(Renderable& renderable) override;
};

// Shows debug sprites on the display list, above the scene.
class DebugRenderer : public Renderer {
public:
    DebugRenderer(RenderBatcher& batcher, Device& device);
    void beginFrame() override;
    void processRenderable(Renderable& renderable) override;

private:
    const Ref<platform::Sprite> overlay_ = make<platform::Sprite>();
};

}  // namespace fern::lumencore
