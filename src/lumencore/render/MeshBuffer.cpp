/*
 * Keeps a mesh's GPU buffers in step with its copy in main memory and draws from them. Uploading,
 * refilling and binding all pass through sendWhole first, which makes new buffers and sends
 * everything when the device's context number is not the one they were made under. Otherwise just
 * the requested part is sent. Drawing does not check this itself, so it has to follow a bind.
 */
#include "lumencore/render/MeshBuffer.h"

#include "lumencore/Device.h"

namespace fern::lumencore {

// In words of four bytes; a form that is not listed counts as one.
static int wordsOf(platform::VertexForm form) {
    switch (form) {
    case platform::VertexForm::float2:
        return 2;
    case platform::VertexForm::float3:
        return 3;
    case platform::VertexForm::float4:
        return 4;
    default:
        return 1;
    }
}

MeshBuffer::MeshBuffer(Device& device, Format format) : device_(device), format_(std::move(format)) {
    for (const platform::VertexForm form : format_) wordsPerVertex_ += wordsOf(form);
}

// The second quad gets 4, 5, 6, 5, 6, 7. Indices beyond the last full six stay 0.
void MeshBuffer::fillWithQuads(int indexCount) {
    indices.assign(std::size_t(indexCount), 0);
    for (int quad = 0; quad < indexCount / 6; ++quad)
        for (int i = 0; const int corner : {0, 1, 2, 1, 2, 3})
            indices[std::size_t(quad * 6 + i++)] = std::uint16_t(quad * 4 + corner);
}

void MeshBuffer::uploadVertices(int first, int count) {
    // The changed vertices have then gone along with the rest.
    if (sendWhole()) return;
    gpuVertices_->upload(words().subspan(std::size_t(first * wordsPerVertex_), std::size_t(count * wordsPerVertex_)),
                         first);
}

void MeshBuffer::refill(int vertexCount, int indexCount) {
    if (vertexCount == 0 || sendWhole()) return;
    gpuVertices_->refill(words().first(std::size_t(vertexCount * wordsPerVertex_)));
    if (indexCount > 0) gpuIndices_->refill(std::span(indices).first(std::size_t(indexCount)));
}

void MeshBuffer::bind() {
    sendWhole();
    // Counted in words: after two float2 inputs the third starts at 4.
    int offset = 0;
    for (int input = 0; input < int(format_.size()); ++input) {
        const platform::VertexForm form = format_[std::size_t(input)];
        device_.gpu->setVertexInput(input, gpuVertices_, offset, form);
        offset += wordsOf(form);
    }
}

void MeshBuffer::unbind() {
    for (int input = 0; input < int(format_.size()); ++input) device_.gpu->clearVertexInput(input);
}

void MeshBuffer::draw(int firstIndex, int indexCount) {
    device_.gpu->drawTriangles(gpuIndices_, firstIndex, indexCount / 3);
}

void MeshBuffer::dispose() {
    if (gpuVertices_) gpuVertices_->dispose();
    if (gpuIndices_) gpuIndices_->dispose();
    // No context matches any more, so the next sendWhole creates buffers again.
    contextNumber_ = 0;
}

bool MeshBuffer::sendWhole() {
    if (contextNumber_ == device_.contextNumber()) return false;
    contextNumber_ = device_.contextNumber();
    gpuVertices_ = device_.gpu->createVertexBuffer(int(words().size()) / wordsPerVertex_, wordsPerVertex_);
    gpuVertices_->upload(words(), 0);
    gpuIndices_ = device_.gpu->createIndexBuffer(int(indices.size()));
    gpuIndices_->upload(indices, 0);
    return true;
}

}  // namespace fern::lumencore
