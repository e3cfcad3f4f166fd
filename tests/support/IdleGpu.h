/*
 * Stands in for the graphics card: the create calls return fresh objects at once, the queries give
 * fixed answers, and the drawing and state calls have empty bodies. Nothing that is passed in is
 * kept, so no call changes what a later one returns.
 */
#pragma once

#include "platform/gpu/Gpu.h"

namespace fern {

// A GPU that takes everything and does nothing, so that only our own work is measured.
class IdleGpu : public platform::Gpu {
    // The size is 256 by 256 whatever createTexture was asked for: a request for 1024 by 512 still
    // reports 256 by 256, and code that computes from the texture's own size works with that.
    struct Texture : platform::GpuTexture {
        int width() const override { return 256; }
        int height() const override { return 256; }
        void upload(const platform::Bitmap&) override {}
        void makeSmallerCopies() override {}
        void uploadLevels(std::span<const std::span<const std::uint8_t>>) override {}
        void uploadRows(int, int, std::span<const std::uint8_t>) override {}
        void dispose() override {}
    };
    struct Vertices : platform::VertexBuffer {
        void upload(std::span<const std::uint32_t>, int) override {}
        void refill(std::span<const std::uint32_t>) override {}
        void dispose() override {}
    };
    struct Indices : platform::IndexBuffer {
        void upload(std::span<const std::uint16_t>, int) override {}
        void refill(std::span<const std::uint16_t>) override {}
        void dispose() override {}
    };
    struct Program : platform::GpuProgram {
        void dispose() override {}
    };

public:
    // Listeners run inside this call, so they must be on contextCreated before the context is
    // requested; nothing in this class dispatches it later.
    void requestContext() override { contextCreated.dispatch(); }
    bool isLost() const override { return false; }
    std::string driverInfo() const override { return {}; }
    int largestTexture() const override { return 4096; }
    bool readsBlocks() const override { return false; }
    void setBackBufferSize(int, int) override {}
    void clear(float, float, float, float) override {}
    void present() override {}
    Ref<platform::GpuTexture> createTexture(int, int, platform::TextureFormat) override { return make<Texture>(); }
    // The callback is dropped without a call, so whoever waits for this texture goes on waiting.
    void createTextureLater(int, int, platform::TextureFormat,
                            const Callback<const Ref<platform::GpuTexture>&>&) override {}
    Ref<platform::VertexBuffer> createVertexBuffer(int, int) override { return make<Vertices>(); }
    Ref<platform::IndexBuffer> createIndexBuffer(int) override { return make<Indices>(); }
    Ref<platform::GpuProgram> createProgram(const std::string&, const std::string&) override { return make<Program>(); }
    void setProgram(const Ref<platform::GpuProgram>&) override {}
    void setTexture(int, const Ref<platform::GpuTexture>&) override {}
    void setBlend(platform::BlendFactor, platform::BlendFactor) override {}
    void setVertexInput(int, const Ref<platform::VertexBuffer>&, int, platform::VertexForm) override {}
    void clearVertexInput(int) override {}
    void setVertexConstants(int, std::span<const float>) override {}
    void setFragmentConstants(int, std::span<const float>) override {}
    void drawTriangles(const Ref<platform::IndexBuffer>&, int, int) override {}
    const Figures& figures() const override { return figures_; }

private:
    // No method here writes to it, so the figures keep their initial values however much is drawn.
    Figures figures_;
};

}  // namespace fern
