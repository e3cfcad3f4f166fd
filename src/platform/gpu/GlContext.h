#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "platform/base/Callback.h"
#include "platform/gpu/Gpu.h"

namespace fern::platform {

// One life of the GPU context: knows what is bound, and passes on only what changes. Whatever was made in it holds on
// to it, and learns there that the context is lost.
class GlContext : public Object {
public:
    struct Attribute {
        std::uint32_t buffer = 0;  // 0: not read
        int strideBytes = 0;
        int offsetBytes = 0;
        VertexForm form = VertexForm::float1;
        bool operator==(const Attribute&) const = default;
    };

    GlContext();

    bool isLost() const { return lost_; }
    void markLost() { lost_ = true; }
    const std::string& driver() const { return driver_; }
    int largestTexture() const { return largestTexture_; }
    // The GPU's own word for what it keeps of such a texture; 0 when it reads none.
    std::uint32_t storageOf(TextureFormat format) const { return storage_[std::size_t(format)]; }
    bool readsBlocks() const { return storageOf(TextureFormat::compressed) != 0; }

    std::size_t texelBytes() const { return texelBytes_; }
    void countTexels(std::size_t before, std::size_t now) { texelBytes_ += now - before; }

    // Called before anything changes that was made here, with how much is sent for it.
    void change(std::size_t bytes = 0);
    Callback<> willChange;
    std::size_t changes() const { return changes_; }
    std::size_t sentBytes() const { return sentBytes_; }

    void useProgram(std::uint32_t program);
    void bindTexture(int sampler, std::uint32_t texture);
    void bindVertices(std::uint32_t buffer);
    void bindIndices(std::uint32_t buffer);
    void setAttribute(int slot, const Attribute& attribute);
    void setBlend(BlendFactor source, BlendFactor destination);

    // What waits to be drawn may still use them. Then their names are given out again, so nothing may take the next
    // owner for the old one.
    void deleteProgram(std::uint32_t program);
    void deleteTexture(std::uint32_t texture);
    void deleteBuffer(std::uint32_t buffer);

private:
    void findBlocks();

    bool lost_ = false;
    std::string driver_;
    int largestTexture_ = 0;
    std::array<std::uint32_t, 4> storage_;
    std::size_t texelBytes_ = 0;
    std::size_t changes_ = 0;
    std::size_t sentBytes_ = 0;

    std::uint32_t program_ = 0;
    int activeSampler_ = 0;
    std::array<std::uint32_t, 4> textures_{};
    std::uint32_t vertices_ = 0;
    std::uint32_t indices_ = 0;
    std::array<Attribute, 5> attributes_{};
    BlendFactor source_ = BlendFactor::one;
    BlendFactor destination_ = BlendFactor::zero;
};

}  // namespace fern::platform
