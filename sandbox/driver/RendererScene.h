#pragma once

#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"
#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

// The renderer without the game, with the clips, textures and fonts of the package.
class RendererScene : public Object {
public:
    explicit RendererScene(Playground& playground);

protected:
    void created() override;
    virtual void build() = 0;       // once, when the libraries are there
    virtual void drawTextures() {}  // then, and after a loss of the context

    Ref<lumencore::Node> show(const Ref<lumencore::Renderable>& renderable, double x, double y,
                              const Ref<lumencore::Node>& parent);

    const Ref<lumencore::Device> device_;

private:
    void begin();
    void render();
};

}  // namespace fern::sandbox
