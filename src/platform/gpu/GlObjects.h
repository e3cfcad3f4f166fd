/*
 * Owners of GL names: each releases its name on `dispose` or at its own end, and keeps its context
 * alive by a reference. `name()` answers 0 once the context is lost or the object disposed, and
 * the drawing code goes by that to leave such objects out. Vertex and index buffers share
 * `GlMemory`, which counts in bytes, and turn their own units into byte offsets for it. A program
 * remembers the constants it was last given, so that only different ones are sent.
 */
#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <vector>

#include "platform/gpu/GlContext.h"

// What is made in a context. After its loss, and after `dispose`, the operations do nothing.
namespace fern::platform {

class GlTexture final : public GpuTexture {
public:
    GlTexture(Ref<GlContext> context, int width, int height, TextureFormat format);
    ~GlTexture() override { dispose(); }

    // Gives it the memory of one level: now, or by calls that are made in a sharing context.
    void reserve();
    // The texture has to stay alive until these calls have run.
    std::function<void()> reservation() const;

    int width() const override { return width_; }
    int height() const override { return height_; }
    void upload(const Bitmap& bitmap) override;
    void makeSmallerCopies() override;
    void uploadLevels(std::span<const std::span<const std::uint8_t>> levels) override;
    void uploadRows(int firstRow, int rows, std::span<const std::uint8_t> texels) override;
    // A part of a larger picture in premultiplied pixels, taken over byte by byte, into reserved memory.
    void uploadRaw(int x, int y, int width, int height, const std::uint32_t* pixels, int pixelsPerRow);
    void dispose() override;

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }

private:
    bool beginChange(std::size_t bytes);  // false when there is nothing to change
    void holdTexels(std::size_t bytes);

    Ref<GlContext> context_;
    std::uint32_t name_ = 0;
    // What this texture last added to the context's total, so that a new size replaces it and
    // `dispose` takes it back.
    std::size_t texelBytes_ = 0;
    const int width_;
    const int height_;
    const TextureFormat format_;
};

// What a buffer keeps in the memory of the GPU.
class GlMemory {
public:
    enum class Use : std::uint8_t { vertices, indices };

    GlMemory(Ref<GlContext> context, Use use, int items, int bytesPerItem);
    ~GlMemory() { dispose(); }
    // A copy would delete the same name a second time.
    GlMemory(const GlMemory&) = delete;

    void upload(std::span<const std::byte> bytes, std::size_t first);
    void refill(std::span<const std::byte> bytes);
    void dispose();

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }

private:
    std::uint32_t bind();  // gives the GPU's own word for its use

    const Ref<GlContext> context_;
    const Use use_;
    const std::size_t size_;
    std::uint32_t name_ = 0;
    // A copy of what the last `refill` sent, to tell an equal one. It is emptied when an `upload`
    // alters the buffer.
    std::vector<std::byte> lastFilling_;
};

class GlVertexBuffer final : public VertexBuffer {
public:
    GlVertexBuffer(const Ref<GlContext>& context, int vertices, int wordsPerVertex)
        : strideBytes_(wordsPerVertex * 4), memory_(context, GlMemory::Use::vertices, vertices, strideBytes_) {}

    void upload(std::span<const std::uint32_t> words, int firstVertex) override {
        // With 16 bytes per vertex, vertex 3 starts at byte 48.
        memory_.upload(std::as_bytes(words), std::size_t(firstVertex) * std::size_t(strideBytes_));
    }
    void refill(std::span<const std::uint32_t> words) override { memory_.refill(std::as_bytes(words)); }
    void dispose() override { memory_.dispose(); }

    std::uint32_t name() const { return memory_.name(); }
    int strideBytes() const { return strideBytes_; }

private:
    // Has to stand before `memory_`, whose size is worked out from it: members are set up in the
    // order of their declaration.
    const int strideBytes_;
    GlMemory memory_;
};

class GlIndexBuffer final : public IndexBuffer {
public:
    // Indices are 16 bits wide, as the drawing expects with `GL_UNSIGNED_SHORT`, so they cannot
    // reach a vertex beyond 65535.
    GlIndexBuffer(const Ref<GlContext>& context, int indices)
        : size_(indices), memory_(context, GlMemory::Use::indices, indices, sizeof(std::uint16_t)) {}

    void upload(std::span<const std::uint16_t> indices, int first) override {
        memory_.upload(std::as_bytes(indices), std::size_t(first) * sizeof(std::uint16_t));
    }
    void refill(std::span<const std::uint16_t> indices) override { memory_.refill(std::as_bytes(indices)); }
    void dispose() override { memory_.dispose(); }

    std::uint32_t name() const { return memory_.name(); }
    int size() const { return size_; }

private:
    const int size_;
    GlMemory memory_;
};

class GlProgram final : public GpuProgram {
public:
    // Registers of four floats: two for `vc` in the vertex shader, three for `fc` in the fragment
    // shader.
    struct Constants {
        std::array<float, 8> vertex{};
        std::array<float, 12> fragment{};
        bool operator==(const Constants&) const = default;
    };

    GlProgram(Ref<GlContext> context, const std::string& vertexCode, const std::string& fragmentCode);
    ~GlProgram() override { dispose(); }

    void dispose() override;
    void use(const Constants& constants);

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }

private:
    Ref<GlContext> context_;
    std::uint32_t name_ = 0;
    // -1 means that the linked program has no such constants, and `use` then sends none.
    int vertexConstants_ = -1;
    int fragmentConstants_ = -1;
    Constants loaded_;
};

}  // namespace fern::platform
