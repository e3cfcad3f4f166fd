#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "platform/base/Signal.h"

namespace fern::platform {

class Bitmap;

// A thin layer over OpenGL ES 3. Every object here belongs to the context that made it: after a loss it does nothing,
// and the game makes it anew when `contextCreated` comes again.

enum class BlendFactor : std::uint8_t { zero, one, sourceAlpha, oneMinusSourceAlpha };
// Blocks are of the package's kind. Grey texels are one byte that stands for red, green and blue, with full alpha.
enum class TextureFormat : std::uint8_t { plain, compressed, compressedAlpha, grey };
constexpr bool isBlocks(TextureFormat format) {
    return format == TextureFormat::compressed || format == TextureFormat::compressedAlpha;
}

class GpuTexture : public Object {
public:
    virtual int width() const = 0;
    virtual int height() const = 0;
    // A picture of its size. Straight alpha is multiplied in here: the programs see premultiplied texels.
    virtual void upload(const Bitmap& bitmap) = 0;
    virtual void makeSmallerCopies() = 0;  // of what was uploaded: it stays smooth where it is drawn small
    // Premultiplied RGBA rows, grey ones, or blocks of the texture's format, one span a level from the largest.
    virtual void uploadLevels(std::span<const std::span<const std::uint8_t>> levels) = 0;
    // Some rows of a texture from `createTextureLater`, in the same form; with blocks in steps of 4.
    virtual void uploadRows(int firstRow, int rows, std::span<const std::uint8_t> texels) = 0;
    virtual void dispose() = 0;
};

class VertexBuffer : public Object {
public:
    // Vertices of `wordsPerVertex` 32-bit values. The others stay as they are.
    virtual void upload(std::span<const std::uint32_t> words, int firstVertex) = 0;
    // Begins anew, with nothing but these: the way to fill a buffer for every picture, since it never waits until the
    // last one is drawn. It has room for no more from then on, so `upload` is not for such a buffer.
    virtual void refill(std::span<const std::uint32_t> words) = 0;
    void upload(std::span<const float> words, int firstVertex) {
        upload(std::span(reinterpret_cast<const std::uint32_t*>(words.data()), words.size()), firstVertex);
    }
    virtual void dispose() = 0;
};

class IndexBuffer : public Object {
public:
    virtual void upload(std::span<const std::uint16_t> indices, int first) = 0;
    virtual void refill(std::span<const std::uint16_t> indices) = 0;
    virtual void dispose() = 0;
};

enum class VertexForm : std::uint8_t { float1, float2, float3, float4, bytes4 };  // bytes as fractions of 255

// Programs are GLSL ES 3.00 without the version line and the precision of numbers (high). They declare what they read:
// the vertex inputs `a0` to `a4`, the constants `uniform vec4 vc[2]` (vertex) and `uniform vec4 fc[3]` (fragment), and
// the samplers `s0` to `s3`.
class GpuProgram : public Object {
public:
    virtual void dispose() = 0;
};

class Gpu : public Object {
public:
    // What the last picture took.
    struct Figures {
        int drawCalls = 0;
        int triangles = 0;
        std::size_t texelBytes = 0;  // size of all textures that there were
    };

    // The context is there: the first time after `requestContext`, and again after every loss.
    Signal<> contextCreated;

    virtual void requestContext() = 0;
    virtual bool isLost() const = 0;  // no context: make no calls, and wait
    virtual std::string driverInfo() const = 0;
    virtual int largestTexture() const = 0;
    // Whether compressed textures can be made: few GPUs read both kinds of blocks, and a package holds one.
    virtual bool readsBlocks() const = 0;

    virtual void setBackBufferSize(int width, int height) = 0;
    virtual void clear(float red, float green, float blue, float alpha = 1) = 0;
    virtual void present() = 0;  // draws the display list on top, and puts all state back

    // Its memory comes with its texels.
    virtual Ref<GpuTexture> createTexture(int width, int height, TextureFormat format = TextureFormat::plain) = 0;
    // For a large one with one level, whose memory a driver takes longer than a frame to find: that is done beside the
    // game.
    virtual void createTextureLater(int width, int height, TextureFormat format,
                                    const Callback<const Ref<GpuTexture>&>& done) = 0;
    virtual Ref<VertexBuffer> createVertexBuffer(int vertices, int wordsPerVertex) = 0;
    virtual Ref<IndexBuffer> createIndexBuffer(int indices) = 0;
    // Throws an Error with the compiler's text.
    virtual Ref<GpuProgram> createProgram(const std::string& vertexCode, const std::string& fragmentCode) = 0;

    virtual void setProgram(const Ref<GpuProgram>& program) = 0;
    virtual void setTexture(int sampler, const Ref<GpuTexture>& texture) = 0;  // 0 to 3; empty unsets
    virtual void setBlend(BlendFactor source, BlendFactor destination) = 0;
    virtual void setVertexInput(int slot, const Ref<VertexBuffer>& buffer, int offsetWords, VertexForm form) = 0;
    virtual void clearVertexInput(int slot) = 0;
    virtual void setVertexConstants(int first, std::span<const float> values) = 0;  // four floats a register
    virtual void setFragmentConstants(int first, std::span<const float> values) = 0;
    virtual void drawTriangles(const Ref<IndexBuffer>& indices, int firstIndex, int triangles) = 0;

    virtual const Figures& figures() const = 0;
};

}  // namespace fern::platform
