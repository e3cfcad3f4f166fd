/*
 * Advances each clip as it is drawn and turns its frames into quads for the batcher. Clips with as
 * many ticks as frames show one frame; the others blend neighbouring frames by several draws with
 * different opacities. Large still pictures are first cut down to the quads near the screen, and
 * that choice is kept between draws.
 */
#include "lumencore/render/ClipRenderer.h"

#include <algorithm>
#include <cmath>

#include "lumencore/Device.h"

namespace fern::lumencore {

namespace {

constexpr std::size_t quadsOfGround = 256;  // and more

bool touches(std::span<const Vertex, 4> quad, const Bounds& part) {
    // Tests the box around the quad, so a turned quad may pass though it misses the part itself.
    // Mere contact at the edge does not count.
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return right > part.left && left < part.right && bottom > part.top && top < part.bottom;
}

}  // namespace

void ClipRenderer::processRenderable(Renderable& renderable) {
    auto& clip = static_cast<Clip&>(renderable);
    clip.tick();
    // Listeners may have taken it away.
    if (!clip.node() || clip.totalFrames() == 0) return;

    // Any clip whose duration differs from its frame count must be a VariableSpeedClip, or the
    // cast below is invalid.
    if (clip.duration() == clip.totalFrames()) return drawFrame(clip, 0, 1);
    drawBlend(static_cast<VariableSpeedClip&>(clip));
}

// The frames passed over trail behind. Of the two nearest frames the nearer one lies on top in full, the other one
// shows around it.
void ClipRenderer::drawBlend(const VariableSpeedClip& clip) {
    const int advanced = clip.framesAdvanced();
    // Oldest first, so newer frames cover older ones: with 3 frames advanced, the one two back
    // gets 0.25 and the one before the present 0.5.
    for (int back = advanced - 1; back > 0; --back) drawFrame(clip, -back, std::exp2(-back));

    const double fraction = clip.fraction();
    // At a fraction of 0.25 the next frame gets 0.5, then the present one is drawn with 0.5 and
    // again in full.
    if (fraction < 0.5) {
        drawFrame(clip, 1, 2 * fraction);
        drawFrame(clip, 0, 1 - 2 * fraction);
        drawFrame(clip, 0, 1);
    } else {
        // When frames are being passed over, the present one fades only to 0.5, the opacity it
        // gets in the trail once it is one back. At a fraction of 0.75 it has 0.75 with a trail
        // and 0.5 without.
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

    const Placement place(*clip.node(), alpha);
    const std::span<const Vertex> quads = clip.animationData()->vertices(frame);
    // Only clips with a single frame qualify, since the kept choice of quads would not fit another
    // frame.
    if (quads.size() > quadsOfGround * 4 && clip.totalFrames() == 1)
        drawGround(clip, frame.texture.get(), quads, place);
    else
        batcher_.addPictures(clip.material.get(), frame.texture.get(), quads, place);
}

void ClipRenderer::drawGround(const Clip& clip, TextureResource* texture, std::span<const Vertex> quads,
                              const Placement& place) {
    const ClipAnimationData* data = clip.animationData();
    const Bounds part = place.partWithin(device_.screenWidth(), device_.screenHeight());
    // Just one choice is kept, for one picture and one visible part. Two large pictures drawn in
    // turn would each rebuild it every time.
    if (ground_ != data || groundPart_ != part) {
        ground_ = data;
        groundPart_ = part;
        groundQuads_.clear();
        // Relies on four vertices to a quad; a leftover of fewer would be read past its end.
        for (; !quads.empty(); quads = quads.subspan(4))
            if (const auto quad = quads.first<4>(); touches(quad, part))
                groundQuads_.insert(groundQuads_.end(), quad.begin(), quad.end());
    }
    batcher_.addPictures(clip.material.get(), texture, groundQuads_, place);
    batcher_.keepApart();
}

}  // namespace fern::lumencore
