/*
 * Walks the node tree depth first and passes each renderable that touches the screen to the
 * renderer for its kind. All renderers share one batcher, which gathers their output and draws it
 * at the end of the pass. Positions are worked out for the tree before the walk, since both the
 * screen test and the renderers read them. A node's own renderables come before its children, so
 * children appear on top.
 */
#include "lumencore/render/ScenePass.h"

#include <algorithm>

#include "lumencore/render/ClipRenderer.h"
#include "lumencore/render/Renderers.h"

namespace fern::lumencore {

ScenePass::ScenePass(Device& device) : batcher_(device) {
    // The kind's number is the index. No place may stay empty, as render calls beginFrame on all
    // of them without a check.
    const auto set = [&](Renderable::Kind kind, auto renderer) { renderers_[std::size_t(kind)] = std::move(renderer); };
    set(Renderable::Kind::clip, std::make_unique<ClipRenderer>(batcher_, device));
    set(Renderable::Kind::image, std::make_unique<ImageRenderer>(batcher_));
    set(Renderable::Kind::text, std::make_unique<TextRenderer>(batcher_));
    set(Renderable::Kind::debugSprite, std::make_unique<DebugRenderer>(batcher_, device));
    set(Renderable::Kind::shape, std::make_unique<ShapeRenderer>(batcher_));
    set(Renderable::Kind::particles, std::make_unique<ParticlesRenderer>(batcher_));
    set(Renderable::Kind::nativeText, std::make_unique<NativeTextRenderer>(batcher_));
}

ScenePass::~ScenePass() = default;

void ScenePass::render(Node& root, int screenWidth, int screenHeight) {
    width_ = screenWidth;
    height_ = screenHeight;
    for (const auto& renderer : renderers_) renderer->beginFrame();
    batcher_.resetBatching();
    root.updateTransformation(false);
    if (root.isVisible_) visit(root);
    batcher_.flushQueue();
}

void ScenePass::visit(Node& node) {
    // The position is kept in the node and the size is read anew at each step, so that the loop
    // holds when the list changes during drawing.
    for (node.nextRenderable_ = 0; node.nextRenderable_ < node.renderables_.size();) {
        // Holds the renderable while it is drawn, even if the scene lets go of it.
        const Ref<Renderable> renderable = node.renderables_[node.nextRenderable_++];
        if (renderable && isOnScreen(node, renderable->getBounds())) draw(*renderable);
    }
    for (node.nextChild_ = 0; node.nextChild_ < node.children_.size();) {
        Node& child = *node.children_[node.nextChild_++];
        // An invisible node hides everything below it.
        if (!child.isVisible_ || (child.renderables_.empty() && child.children_.empty())) continue;
        // Keeps the child alive until its visit ends, should it be removed meanwhile.
        const Ref<Node> visited = &child;
        visit(child);
    }
}

// One faulty renderable takes no others along.
void ScenePass::draw(Renderable& renderable) {
    guarded([&] { renderers_[std::size_t(renderable.typeId())]->processRenderable(renderable); });
}

// Mirrored nodes swap the sides of the bounds. One of size 0 shows nothing.
bool ScenePass::isOnScreen(const Node& node, const Bounds& bounds) const {
    const auto touches = [](double begin, double end, double scale, double offset, double size) {
        // With scale -2 and offset 100, bounds from 0 to 30 become 100 and 40, which is on the
        // screen; 60 to 80 become -20 and -60, which is not. Merely touching the edge does not
        // count.
        const double a = begin * scale + offset, b = end * scale + offset;
        return std::max(a, b) > 0 && std::min(a, b) < size && scale != 0;
    };
    return touches(bounds.left, bounds.right, node.derivedScaleX_, node.derivedX_, width_) &&
           touches(bounds.top, bounds.bottom, node.derivedScaleY_, node.derivedY_, height_);
}

}  // namespace fern::lumencore
