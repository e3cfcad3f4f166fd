#pragma once

#include <span>
#include <vector>

#include "platform/gpu/Gpu.h"

namespace fern::lumencore {

class Device;

// Vertices and triangles on the GPU, with a copy here, from which they come back after a lost context.
class MeshBuffer {
public:
    // How the words of a vertex reach the program: input i takes form i.
    using Format = std::vector<platform::VertexForm>;

    MeshBuffer(Device& device, Format format);
    virtual ~MeshBuffer() = default;

    std::vector<std::uint16_t> indices;
    // Six for each four vertices, which stand in the order top left, bottom left, top right, bottom right.
    void fillWithQuads(int indexCount);

    // Sends vertices that have changed.
    void uploadVertices(int first, int count);
    // Sends the first of them as all that the next picture uses. Without indices those that are there stay.
    void refill(int vertexCount, int indexCount);

    void bind();
    void unbind();
    void draw(int firstIndex, int indexCount);  // while it is bound

    // Frees the GPU's part. It is made anew, in the present size, when it is needed.
    void dispose();

protected:
    virtual std::span<const std::uint32_t> words() const = 0;

private:
    // True when the GPU had nothing yet, or lost it, and got everything just now.
    bool sendWhole();

    Device& device_;
    const Format format_;
    int wordsPerVertex_ = 0;
    int contextNumber_ = 0;  // of the context that holds the buffers; 0 for none
    Ref<platform::VertexBuffer> gpuVertices_;
    Ref<platform::IndexBuffer> gpuIndices_;
};

template<class Vertex>
class Mesh : public MeshBuffer {
public:
    using MeshBuffer::MeshBuffer;

    std::vector<Vertex> vertices;

protected:
    std::span<const std::uint32_t> words() const override {
        return {reinterpret_cast<const std::uint32_t*>(vertices.data()), vertices.size() * sizeof(Vertex) / 4};
    }
};

}  // namespace fern::lumencore
