/*
 * Each renderer here casts the renderable to its own kind, skips it where something needed for
 * drawing is missing, and writes its vertices in screen pixels into room from the batcher.
 * Particles hand over their own buffer instead, and debug sprites go to the display list without
 * the batcher. The room has to be filled before anything else is added, and the batcher draws it
 * later, when it is flushed.
 */
#include "lumencore/render/Renderers.h"

#include <algorithm>

#include "lumencore/Device.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/scene/DebugSprite.h"
#include "lumencore/scene/Image.h"
#include "lumencore/scene/Shape.h"
#include "lumencore/text/NativeText.h"
#include "lumencore/text/Text.h"
#include "platform/stage/Stage.h"

namespace fern::lumencore {

// The corners come in the order that the batcher's quad indices expect. Their alpha of 1 becomes
// the alpha of the placement.
static void writeBox(Vertex* out, const Placement& place, const Bounds& box, const Bounds& uv) {
    const auto write = [&](double x, double y, double u, double v) {
        *out++ = place({float(x), float(y), float(u), float(v), 1});
    };
    write(box.left, box.top, uv.left, uv.top);
    write(box.left, box.bottom, uv.left, uv.bottom);
    write(box.right, box.top, uv.right, uv.top);
    write(box.right, box.bottom, uv.right, uv.bottom);
}

void ImageRenderer::processRenderable(Renderable& renderable) {
    const auto& image = static_cast<Image&>(renderable);
    if (!image.textureResource) return;
    batcher_.addPictures(image.material.get(), image.textureResource.get(), image.quads(), Placement(*image.node()));
}

void TextRenderer::processRenderable(Renderable& renderable) {
    const auto& text = static_cast<Text&>(renderable);
    if (!text.font() || !text.font()->atlas()) return;
    // Alpha goes into the material, because the vertices' alpha is taken up by the layer. It is
    // set before drawsLike compares the materials.
    text.material->setAlpha(text.node()->derivedAlpha());
    // The batcher compares materials by address, so a text that looks like the last one is drawn
    // with the earlier material to stay in its batch.
    if (!material_ || !material_->drawsLike(*text.material)) material_ = text.material;
    // The outlines of all letters come first, so that none covers the letter next to it.
    if (text.material->hasOutline()) drawLayer(text, 0);
    drawLayer(text, 1);
}

void TextRenderer::drawLayer(const Text& text, float layer) {
    const Placement place(*text.node());
    const double scale = text.glyphScale();
    for (const Text::Character& character : text.characters()) {
        if (!character.glyph) continue;
        const Glyph& glyph = *character.glyph;
        Vertex* out = batcher_.addQuads(material_.get(), text.font()->atlas().get(), 1);
        // A glyph 20 wide at a scale of 0.5 reaches from x 10 to 20.
        writeBox(out, place,
                 {character.x, character.y, character.x + glyph.width * scale, character.y + glyph.height * scale},
                 {glyph.uvLeft, glyph.uvTop, glyph.uvRight, glyph.uvBottom});
        // Replaces the alpha that writeBox has just written: 0 for the outline, 1 for the letter
        // itself.
        for (int i = 0; i < 4; ++i) out[i].alpha = layer;
    }
}

void NativeTextRenderer::processRenderable(Renderable& renderable) {
    auto& text = static_cast<NativeText&>(renderable);
    // Comes before the texture and the quad are read below.
    text.revalidate();
    Vertex* out = batcher_.addQuads(text.material.get(), text.textureResource().get(), 1);
    // The text's own alpha multiplies that of the node: 0.5 and 0.5 give 0.25.
    writeBox(out, Placement(*text.node(), text.alpha), text.quad(), {0, 0, 1, 1});
}

void ShapeRenderer::processRenderable(Renderable& renderable) {
    const auto& shape = static_cast<Shape&>(renderable);
    if (!shape.textureResource) return;
    const auto room = batcher_.addTriangles(shape.material.get(), shape.textureResource.get(),
                                            int(shape.vertices().size()), int(shape.indices().size()));
    std::ranges::transform(shape.vertices(), room.vertices, Placement(*shape.node()));
    // The shape counts its vertices from 0, the shared buffer does not: with 100 vertices before
    // it, index 2 becomes 102. The batcher's size limit keeps the sum within 16 bits.
    std::ranges::transform(shape.indices(), room.indices,
                           [&](std::uint32_t index) { return std::uint16_t(index + std::uint32_t(room.firstVertex)); });
}

void ParticlesRenderer::processRenderable(Renderable& renderable) {
    auto& particles = static_cast<Particles&>(renderable);
    if (!particles.textureResource) return;
    // Must precede addParticles, which reads the number of indices at once. Without a texture the
    // system does not advance.
    particles.advance();
    batcher_.addParticles(&particles);
}

DebugRenderer::DebugRenderer(RenderBatcher& batcher, Device& device) : Renderer(batcher) {
    // Touches go past the overlay to what lies below it.
    overlay_->mouseEnabled = overlay_->mouseChildren = false;
    device.stage->addChild(overlay_);
}

void DebugRenderer::beginFrame() {
    // Sprites that are not processed again in this frame thereby vanish from the stage.
    if (overlay_->childCount() > 0) overlay_->removeChildren();
}

void DebugRenderer::processRenderable(Renderable& renderable) {
    auto& debugSprite = static_cast<DebugSprite&>(renderable);
    const Node& node = *debugSprite.node();
    const Ref<platform::Sprite>& sprite = debugSprite.sprite;
    sprite->setPosition(node.derivedX(), node.derivedY());
    sprite->setScaleX(node.derivedScaleX());
    sprite->setScaleY(node.derivedScaleY());
    sprite->setAlpha(node.derivedAlpha());
    overlay_->addChild(sprite);
    // ScenePass has already tested the old bounds in this frame; the new ones count from the next
    // test on.
    debugSprite.updateBounds();
}

}  // namespace fern::lumencore
