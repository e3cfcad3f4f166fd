/*
 * Keeps a texture in step with the pixels that DisplayRenderer paints and draws it as one
 * rectangle over the whole view. Each `draw` updates the pixels, uploads the changed area and
 * blends the result over what is there. GPU objects are made on first need, and again when their
 * names are gone.
 */
#include "platform/gpu/DisplayLayer.h"

#include "platform/run/Clock.h"
#include "platform/stage/DisplayRenderer.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

namespace {

constexpr const char* vertexCode = R"(
in vec2 a0;
out vec2 place;
void main() {
    place = a0;
    gl_Position = vec4(a0.x * 2.0 - 1.0, 1.0 - a0.y * 2.0, 0.0, 1.0);
})";

// The pixels keep their order of bytes: blue, green, red, alpha.
constexpr const char* fragmentCode = R"(
in vec2 place;
uniform sampler2D s0;
out vec4 color;
void main() { color = texture(s0, place).bgra; })";

}  // namespace

void DisplayLayer::build(Gpu& gpu) {
    texture_ = refCast<GlTexture>(gpu.createTexture(stage_.stageWidth(), stage_.stageHeight()));
    texture_->reserve();
    // The texture is new on every call, but program and buffers are kept while the program still
    // has a name.
    if (program_ && program_->name()) return;  // of this context
    program_ = refCast<GlProgram>(gpu.createProgram(vertexCode, fragmentCode));
    corners_ = gpu.createVertexBuffer(4, 2);
    // Corners run from 0 to 1 with y downwards; the vertex code turns (0, 0) into (-1, 1), the top
    // left.
    corners_->upload(std::array<float, 8>{0, 0, 1, 0, 0, 1, 1, 1}, 0);
    indices_ = gpu.createIndexBuffer(6);
    indices_->upload(std::array<std::uint16_t, 6>{0, 1, 2, 2, 1, 3}, 0);
}

void DisplayLayer::draw(Gpu& gpu) {
    const int width = stage_.stageWidth();
    PixelArea changed = DisplayRenderer::update(stage_);
    if (!texture_ || !texture_->name()) {
        if (DisplayRenderer::isBlank()) return;
        build(gpu);
        // A new texture holds none of the earlier pixels, so the whole stage is uploaded, not just
        // the latest change.
        changed = {0, 0, width, stage_.stageHeight()};
    }
    if (!changed.isEmpty())
        texture_->uploadRaw(changed.x, changed.y, changed.width, changed.height,
                            DisplayRenderer::pixels().data() + changed.y * width + changed.x, width);
    if (DisplayRenderer::isBlank()) return rest();
    lastShown_ = Clock::preciseNow();

    gpu.setProgram(program_);
    for (int sampler = 0; sampler < 4; ++sampler) gpu.setTexture(sampler, nullptr);
    gpu.setTexture(0, texture_);
    // This blend expects colours already multiplied by their alpha.
    gpu.setBlend(BlendFactor::one, BlendFactor::oneMinusSourceAlpha);
    for (int slot = 1; slot < 5; ++slot) gpu.clearVertexInput(slot);
    gpu.setVertexInput(0, corners_, 0, VertexForm::float2);
    gpu.drawTriangles(indices_, 0, 2);
}

// What comes and goes keeps its memory. What stays away gives it back.
void DisplayLayer::rest() {
    constexpr double milliseconds = 3000;
    // The texture survives gaps shorter than three seconds since it was last drawn, which avoids
    // building it anew.
    if (Clock::preciseNow() - lastShown_ < milliseconds) return;
    texture_ = nullptr;
    DisplayRenderer::releaseBlank();
}

}  // namespace fern::platform
