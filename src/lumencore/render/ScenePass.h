#pragma once

#include <array>

#include "lumencore/render/Renderer.h"

namespace fern::lumencore {

// Draws the scene once: places every node, then sends what may be seen to the renderer of its kind. Listeners may
// change the scene meanwhile.
class ScenePass {
public:
    explicit ScenePass(Device& device);
    ~ScenePass();

    void render(Node& root, int screenWidth, int screenHeight);

private:
    static constexpr int KINDS = 7;

    void visit(Node& node);
    void draw(Renderable& renderable);
    bool isOnScreen(const Node& node, const Bounds& bounds) const;

    RenderBatcher batcher_;
    std::array<std::unique_ptr<Renderer>, KINDS> renderers_;  // by kind
    double width_ = 0;
    double height_ = 0;
};

}  // namespace fern::lumencore
