/*
 * Mirrors the bindings, vertex inputs and blending of one GL context, so that a call that would
 * set what is already set is left out. The mirror starts at GL's own defaults, so bindings made
 * around it put it out of step. `change` comes before a GPU object is altered and lets waiting
 * draws run while the old contents exist. Deletions call it themselves, then take the deleted name
 * out of the mirror, since GL may hand that name out again.
 */
#include "platform/gpu/GlContext.h"

#include <GLES3/gl3.h>
#include <string_view>

#include "platform/device/Device.h"

namespace fern::platform {

namespace {

// Defined by their extension, which the basic header leaves out.
constexpr GLenum dxt1 = 0x83F0;
constexpr GLenum dxt5 = 0x83F3;

std::string textOf(GLenum name) {
    const auto* text = reinterpret_cast<const char*>(glGetString(name));
    return text ? text : "";
}

GLenum factorOf(BlendFactor factor) {
    switch (factor) {
    case BlendFactor::zero:
        return GL_ZERO;
    case BlendFactor::one:
        return GL_ONE;
    case BlendFactor::sourceAlpha:
        return GL_SRC_ALPHA;
    case BlendFactor::oneMinusSourceAlpha:
        return GL_ONE_MINUS_SRC_ALPHA;
    }
    return GL_ONE;
}

}  // namespace

GlContext::GlContext() : driver_(textOf(GL_RENDERER) + ", " + textOf(GL_VERSION)), storage_{GL_RGBA8, 0, 0, GL_R8} {
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largestTexture_);
    findBlocks();
    glEnable(GL_BLEND);
    glDisable(GL_DITHER);
    // Rows are sent without padding: a grey row of 5 texels takes 5 bytes, where GL's default
    // alignment of 4 would step 8 bytes to the next.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

// Fills the two compressed entries of `storage_`. Where they stay 0, making a compressed texture
// throws.
void GlContext::findBlocks() {
    if (!Device::instance().facts.readsBlocks) return;
    const auto keep = [&](GLenum opaque, GLenum withAlpha) {
        storage_[std::size_t(TextureFormat::compressed)] = opaque;
        storage_[std::size_t(TextureFormat::compressedAlpha)] = withAlpha;
    };
    if (Descriptor::get().textureBlocks == "etc2")
        keep(GL_COMPRESSED_RGB8_ETC2, GL_COMPRESSED_RGBA8_ETC2_EAC);
    else if (textOf(GL_EXTENSIONS).find("GL_EXT_texture_compression_s3tc") != std::string::npos)
        keep(dxt1, dxt5);
}

// The raised count also shows that an equal list of draws may look different now, because the
// contents of an object changed.
void GlContext::change(std::size_t bytes) {
    willChange();
    ++changes_;
    sentBytes_ += bytes;
}

void GlContext::useProgram(std::uint32_t program) {
    if (program_ == program) return;
    program_ = program;
    glUseProgram(program);
}

void GlContext::bindTexture(int sampler, std::uint32_t texture) {
    std::uint32_t& bound = textures_[std::size_t(sampler)];
    if (bound == texture) return;
    if (activeSampler_ != sampler) glActiveTexture(GL_TEXTURE0 + GLenum(sampler));
    activeSampler_ = sampler;
    bound = texture;
    glBindTexture(GL_TEXTURE_2D, texture);
}

void GlContext::bindVertices(std::uint32_t buffer) {
    if (vertices_ == buffer) return;
    vertices_ = buffer;
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
}

void GlContext::bindIndices(std::uint32_t buffer) {
    if (indices_ == buffer) return;
    indices_ = buffer;
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
}

void GlContext::setAttribute(int slot, const Attribute& attribute) {
    Attribute& present = attributes_[std::size_t(slot)];
    if (present == attribute) return;

    const auto index = GLuint(slot);
    if (!attribute.buffer) {
        glDisableVertexAttribArray(index);
    } else {
        const bool bytes = attribute.form == VertexForm::bytes4;
        if (!present.buffer) glEnableVertexAttribArray(index);
        // `glVertexAttribPointer` takes the buffer that is bound at this moment, so the binding
        // comes first.
        bindVertices(attribute.buffer);
        // Bytes are scaled to the range 0 to 1, so 255 arrives as 1.0. The float forms take their
        // component count from the enum's number plus one.
        glVertexAttribPointer(index, bytes ? 4 : int(attribute.form) + 1, bytes ? GL_UNSIGNED_BYTE : GL_FLOAT, bytes,
                              attribute.strideBytes,
                              reinterpret_cast<const void*>(std::uintptr_t(attribute.offsetBytes)));
    }
    present = attribute;
}

void GlContext::setBlend(BlendFactor source, BlendFactor destination) {
    if (source_ == source && destination_ == destination) return;
    source_ = source;
    destination_ = destination;
    glBlendFunc(factorOf(source), factorOf(destination));
}

void GlContext::deleteProgram(std::uint32_t program) {
    if (lost_) return;
    change();
    // GL keeps a deleted program for as long as it is in use, so it is let go first.
    if (program_ == program) useProgram(0);
    glDeleteProgram(program);
}

void GlContext::deleteTexture(std::uint32_t texture) {
    if (lost_) return;
    change();
    for (std::uint32_t& bound : textures_)
        if (bound == texture) bound = 0;
    glDeleteTextures(1, &texture);
}

void GlContext::deleteBuffer(std::uint32_t buffer) {
    if (lost_) return;
    change();
    // Inputs that read the buffer are switched off and their entries reset, so a later buffer with
    // the same name is set up afresh.
    for (int slot = 0; slot < int(attributes_.size()); ++slot)
        if (attributes_[std::size_t(slot)].buffer == buffer) setAttribute(slot, {});
    if (vertices_ == buffer) vertices_ = 0;
    if (indices_ == buffer) indices_ = 0;
    glDeleteBuffers(1, &buffer);
}

}  // namespace fern::platform
