#pragma once

#include <array>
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
    std::function<void()> reservation() const;

    int width() const override { return width_; }
    int height() const override { return height_; }
    void upload(const Bitmap& bitmap) override { upload(0, 0, bitmap); }
    void upload(int x, int y, const Bitmap& part) override;
    void uploadLevels(std::span<const std::span<const std::uint8_t>> levels) override;
    void uploadRows(int firstRow, int rows, std::span<const std::uint8_t> texels) override;
    // A part of a larger picture in premultiplied pixels, taken over byte by byte.
    void uploadRaw(int x, int y, int width, int height, const std::uint32_t* pixels, int pixelsPerRow);
    void dispose() override;

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }

private:
    bool beginChange(std::size_t bytes);  // false when there is nothing to change
    void holdTexels(std::size_t bytes);

    Ref<GlContext> context_;
    std::uint32_t name_ = 0;
    std::size_t texelBytes_ = 0;
    const int width_;
    const int height_;
    const TextureFormat format_;
};

class GlVertexBuffer final : public VertexBuffer {
public:
    GlVertexBuffer(Ref<GlContext> context, int vertices, int wordsPerVertex);
    ~GlVertexBuffer() override { dispose(); }

    void upload(std::span<const std::uint32_t> words, int firstVertex) override;
    void refill(std::span<const std::uint32_t> words) override;
    void dispose() override;

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }
    int strideBytes() const { return wordsPerVertex_ * 4; }

private:
    std::size_t sizeBytes() const { return std::size_t(vertices_) * std::size_t(strideBytes()); }

    Ref<GlContext> context_;
    std::uint32_t name_ = 0;
    std::vector<std::uint32_t> lastFilling_;
    const int vertices_;
    const int wordsPerVertex_;
};

class GlIndexBuffer final : public IndexBuffer {
public:
    GlIndexBuffer(Ref<GlContext> context, int indices);
    ~GlIndexBuffer() override { dispose(); }

    void upload(std::span<const std::uint16_t> indices, int first) override;
    void refill(std::span<const std::uint16_t> indices) override;
    void dispose() override;

    std::uint32_t name() const { return context_->isLost() ? 0 : name_; }
    int size() const { return indices_; }

private:
    std::size_t sizeBytes() const { return std::size_t(indices_) * sizeof(std::uint16_t); }

    Ref<GlContext> context_;
    std::uint32_t name_ = 0;
    std::vector<std::uint16_t> lastFilling_;
    const int indices_;
};

class GlProgram final : public GpuProgram {
public:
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
    int vertexConstants_ = -1;
    int fragmentConstants_ = -1;
    Constants loaded_;
};

}  // namespace fern::platform
