/*
 * Collects the vertices of a frame in two big buffers, one for quads and one for free triangles,
 * and notes in a list which stretch of indices belongs to which material and texture. The last
 * batch stays open while its buffer, material and texture fit what comes next; its index count is
 * filled in when it is closed. flushQueue uploads both buffers, draws the batches in the order
 * they were added and empties the list. It also runs in the middle of a frame when a buffer is
 * full.
 */
#include "lumencore/render/RenderBatcher.h"

#include <typeinfo>

#include "lumencore/Device.h"
#include "lumencore/material/MaterialPictures.h"

namespace fern::lumencore {

static const MeshBuffer::Format vertexFormat = {platform::VertexForm::float2, platform::VertexForm::float2,
                                                platform::VertexForm::float1};

RenderBatcher::RenderBatcher(Device& device)
    : quads_{{device, vertexFormat}}, triangles_{{device, vertexFormat}}, pictureMaterial_(make<MaterialPictures>()),
      device_(device) {
    // The vectors get their full size here and adding does not resize them, so the pointers handed
    // out as room stay valid while they are filled. The quads' indices follow a fixed pattern and
    // are written just once.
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

void RenderBatcher::addPictures(Material* material, TextureResource* texture, std::span<const Vertex> quads,
                                Placement place) {
    const int count = int(quads.size() / 4);
    const bool isSolid = material && typeid(*material) == typeid(MaterialBasic);
    const bool isBasic = isSolid || (material && typeid(*material) == typeid(MaterialBasicAlpha));
    if (isBasic && texture && MaterialPictures::takes(*texture)) {
        // Room is made before shareBatch picks a place in the batch. If addQuads had to flush
        // afterwards, the mark in the vertices would refer to a batch that is already drawn.
        // Checking indices is enough, as a quad has more of them than vertices.
        if (quads_.indexCount + count * 6 > SIZE) startAnew(count * 4, count * 6);
        if (isSolid) place.ignoreAlpha();
        // The vertex alpha carries the mark of the texture's place in the batch. For a solid
        // picture it is added to 1, as ignoreAlpha has dropped the node's alpha.
        place.addToAlpha(MaterialPictures::markOf(shareBatch(texture)));
        // With the open batch's own material and first texture, addQuads sees no change and goes
        // on with that batch.
        material = material_;
        texture = texture_;
    }
    std::ranges::transform(quads, addQuads(material, texture, count), place);
}

// Which texture of the open batch it is. A new one opens when there is no room.
int RenderBatcher::shareBatch(TextureResource* texture) {
    if (buffer_ && material_ == pictureMaterial_.get()) {
        if (texture == texture_) return 0;
        RenderBatch& batch = batches_.back();
        // Places fill from the front, so an empty one means that the texture is not there yet, and
        // it takes that place. A fifth texture finds none and opens a new batch.
        for (std::size_t i = 0; i < batch.moreTextures.size() && !batch.isApart; ++i) {
            if (!batch.moreTextures[i]) batch.moreTextures[i] = texture;
            if (batch.moreTextures[i].get() == texture) return int(i) + 1;
        }
    }
    open(quads_, pictureMaterial_.get(), texture);
    return 0;
}

RenderBatcher::Triangles RenderBatcher::addTriangles(Material* material, TextureResource* texture, int vertices,
                                                     int indices) {
    makeRoom(triangles_, material, texture, vertices, indices);
    // Taken before the counts grow, so that it points to the start of the new room.
    const Triangles room = {&triangles_.mesh.vertices[std::size_t(triangles_.vertexCount)],
                            &triangles_.mesh.indices[std::size_t(triangles_.indexCount)], triangles_.vertexCount};
    triangles_.vertexCount += vertices;
    triangles_.indexCount += indices;
    return room;
}

void RenderBatcher::addParticles(const Ref<Particles>& particles) {
    // The open batch needs its count before another one follows it in the list, since close writes
    // to the last entry.
    close();
    MeshBuffer& mesh = particles->mesh();
    batches_.push_back({&mesh,
                        particles->material,
                        particles->textureResource,
                        0,
                        int(mesh.indices.size()),
                        {},
                        particles,
                        particles->node()});
}

void RenderBatcher::startAnew(int vertices, int indices) {
    // A flush would not help here: this would not fit into an empty buffer either.
    if (vertices > SIZE || indices > SIZE) throw Error("Too many triangles in batch.");
    flushQueue();
}

void RenderBatcher::open(Buffer& buffer, Material* material, TextureResource* texture) {
    close();
    batches_.push_back({&buffer.mesh, material, texture, buffer.indexCount, 0});
    buffer_ = &buffer;
    material_ = material;
    texture_ = texture;
}

void RenderBatcher::close() {
    // A batch opened at index 12 that ends at 30 has 18 indices.
    if (buffer_) batches_.back().indexCount = buffer_->indexCount - batches_.back().firstIndex;
    buffer_ = nullptr;
}

void RenderBatcher::flushQueue() {
    close();
    // 0 leaves the quads' indices on the GPU as they are.
    quads_.mesh.refill(quads_.vertexCount, 0);
    triangles_.mesh.refill(triangles_.vertexCount, triangles_.indexCount);

    // One that cannot be drawn takes no others along.
    for (const RenderBatch& batch : batches_) guarded([&] { draw(batch); });
    if (boundBuffer_) std::exchange(boundBuffer_, nullptr)->unbind();
    MaterialPictures::unbind(device_);
    resetBatching();
}

void RenderBatcher::draw(const RenderBatch& batch) {
    // The first texture may still be loading while pictures from the others in the batch can be
    // shown.
    if ((!batch.texture->isLoaded() && !batch.moreTextures[0]) || batch.indexCount == 0) return;
    if (batch.buffer != boundBuffer_) {
        if (boundBuffer_) boundBuffer_->unbind();
        boundBuffer_ = batch.buffer;
        boundBuffer_->bind();
    }
    batch.material->bind(device_, batch);
    boundBuffer_->draw(batch.firstIndex, batch.indexCount);
}

}  // namespace fern::lumencore
