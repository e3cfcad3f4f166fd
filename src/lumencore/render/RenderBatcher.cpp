#include "lumencore/render/RenderBatcher.h"

#include "lumencore/Device.h"
#include "lumencore/particles/Particles.h"

namespace fern::lumencore {

static const MeshBuffer::Format vertexFormat = {platform::VertexForm::float2, platform::VertexForm::float2,
                                                platform::VertexForm::float1};

RenderBatcher::RenderBatcher(Device& device)
    : quads_{{device, vertexFormat}}, triangles_{{device, vertexFormat}}, device_(device) {
    quads_.mesh.vertices.resize(SIZE);
    quads_.mesh.fillWithQuads(SIZE);
    triangles_.mesh.vertices.resize(SIZE);
    triangles_.mesh.indices.resize(SIZE);
}

void RenderBatcher::resetBatching() {
    batches_.clear();
    buffer_ = nullptr;
    for (Buffer* buffer : {&quads_, &triangles_}) buffer->vertexCount = buffer->indexCount = 0;
}

RenderBatcher::Triangles RenderBatcher::addTriangles(Material* material, TextureResource* texture, int vertices,
                                                     int indices) {
    makeRoom(triangles_, material, texture, vertices, indices);
    const Triangles room = {&triangles_.mesh.vertices[std::size_t(triangles_.vertexCount)],
                            &triangles_.mesh.indices[std::size_t(triangles_.indexCount)], triangles_.vertexCount};
    triangles_.vertexCount += vertices;
    triangles_.indexCount += indices;
    return room;
}

void RenderBatcher::addParticles(const Ref<Particles>& particles) {
    close();
    MeshBuffer& mesh = particles->mesh();
    batches_.push_back(
        {&mesh, particles->material, particles->textureResource, particles, 0, int(mesh.indices.size())});
}

void RenderBatcher::startAnew(int vertices, int indices) {
    if (vertices > SIZE || indices > SIZE) throw Error("Too many triangles in batch.");
    flushQueue();
}

void RenderBatcher::open(Buffer& buffer, Material* material, TextureResource* texture) {
    close();
    batches_.push_back({&buffer.mesh, material, texture, nullptr, buffer.indexCount, 0});
    buffer_ = &buffer;
    material_ = material;
    texture_ = texture;
}

void RenderBatcher::close() {
    if (buffer_) batches_.back().indexCount = buffer_->indexCount - batches_.back().firstIndex;
    buffer_ = nullptr;
}

void RenderBatcher::flushQueue() {
    close();
    quads_.mesh.refill(quads_.vertexCount, 0);
    triangles_.mesh.refill(triangles_.vertexCount, triangles_.indexCount);

    MeshBuffer* bound = nullptr;
    for (const RenderBatch& batch : batches_) {
        if (!batch.texture->isLoaded() || batch.indexCount == 0) continue;
        if (batch.buffer != bound) {
            if (bound) bound->unbind();
            bound = batch.buffer;
            bound->bind();
        }
        batch.material->bind(device_, batch);
        bound->draw(batch.firstIndex, batch.indexCount);
    }
    if (bound) bound->unbind();
    resetBatching();
}

}  // namespace fern::lumencore
