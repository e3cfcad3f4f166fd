#include "lumencore/render/ClipRenderer.h"

#include <cmath>

namespace fern::lumencore {

void ClipRenderer::processRenderable(Renderable& renderable) {
    auto& clip = static_cast<Clip&>(renderable);
    clip.tick();
    // Listeners may have taken it away.
    if (!clip.node() || clip.totalFrames() == 0) return;

    if (clip.duration() == clip.totalFrames()) return drawFrame(clip, 0, 1);
    drawBlend(static_cast<VariableSpeedClip&>(clip));
}

// The frames passed over trail behind. Of the two nearest frames the nearer one lies on top in full, the other one
// shows around it.
void ClipRenderer::drawBlend(const VariableSpeedClip& clip) {
    const int advanced = clip.framesAdvanced();
    for (int back = advanced - 1; back > 0; --back) drawFrame(clip, -back, std::exp2(-back));

    const double fraction = clip.fraction();
    if (fraction < 0.5) {
        drawFrame(clip, 1, 2 * fraction);
        drawFrame(clip, 0, 1 - 2 * fraction);
        drawFrame(clip, 0, 1);
    } else {
        const double trail = advanced > 1 ? 0.5 : 0;
        const double present = trail + (1 - trail) * 2 * (1 - fraction);
        drawFrame(clip, 0, present);
        drawFrame(clip, 1, 1 - present);
        drawFrame(clip, 1, 1);
    }
}

void ClipRenderer::drawFrame(const Clip& clip, int offset, double alpha) {
    const ClipAnimationData::Frame& frame = clip.frameAt(offset);
    if (frame.vertexCount == 0) return;

    batcher_.addPictures(clip.material.get(), frame.texture.get(), clip.animationData()->vertices(frame),
                         Placement(*clip.node(), alpha));
}

}  // namespace fern::lumencore
