#pragma once

#include <array>

#include "lumencore/particles/Particles.h"
#include "lumencore/render/Placement.h"

namespace fern::lumencore {

// What one draw call draws.
struct RenderBatch {
    MeshBuffer* buffer;
    Ref<Material> material;
    Ref<TextureResource> texture;
    int firstIndex;
    int indexCount;
    std::array<Ref<TextureResource>, 3> moreTextures = {};  // of pictures
    // Of a particle system, which has a buffer of its own and is placed by the GPU.
    Ref<Particles> particles = {};
    Ref<Node> node = {};
    bool isApart = false;
};

// Gathers what a frame draws into as few draw calls as its order allows: what follows on one another with the same
// material and texture becomes one. So do pictures of the two basic materials from up to four textures, since a map
// that is sorted by depth changes its texture with nearly every object. Vertices are in pixels of the screen.
class RenderBatcher {
public:
    explicit RenderBatcher(Device& device);

    void resetBatching();

    void addPictures(Material* material, TextureResource* texture, std::span<const Vertex> quads, Placement place);
    // What fills the screen stays with the cheaper program for one texture: pictures of others do not join the last
    // ones.
    void keepApart() { batches_.back().isApart = true; }

    // Room for four vertices a quad, to be filled at once.
    Vertex* addQuads(Material* material, TextureResource* texture, int quads) {
        const int vertices = quads * 4;
        makeRoom(quads_, material, texture, vertices, quads * 6);
        Vertex* room = &quads_.mesh.vertices[std::size_t(quads_.vertexCount)];
        quads_.vertexCount += vertices;
        quads_.indexCount += quads * 6;
        return room;
    }

    // Room for any triangles.
    struct Triangles {
        Vertex* vertices;
        std::uint16_t* indices;
        int firstVertex;  // to be added to each index
    };
    Triangles addTriangles(Material* material, TextureResource* texture, int vertices, int indices);

    // A particle system draws all of its own buffer.
    void addParticles(const Ref<Particles>& particles);

    // Sends everything to the GPU and draws it.
    void flushQueue();

private:
    // Vertices and indices of a buffer. A frame that needs more is drawn in several parts.
    static constexpr int SIZE = 32767;

    struct Buffer {
        Mesh<Vertex> mesh;
        int vertexCount = 0;
        int indexCount = 0;
    };

    void makeRoom(Buffer& buffer, Material* material, TextureResource* texture, int vertices, int indices) {
        if (buffer.vertexCount + vertices > SIZE || buffer.indexCount + indices > SIZE) startAnew(vertices, indices);
        if (&buffer != buffer_ || material != material_ || texture != texture_) open(buffer, material, texture);
    }
    void startAnew(int vertices, int indices);
    void open(Buffer& buffer, Material* material, TextureResource* texture);
    int shareBatch(TextureResource* texture);
    void close();
    void draw(const RenderBatch& batch);

    Buffer quads_;
    Buffer triangles_;
    std::vector<RenderBatch> batches_;
    const Ref<Material> pictureMaterial_;

    // What the last batch is for, while it is open.
    Buffer* buffer_ = nullptr;
    Material* material_ = nullptr;
    TextureResource* texture_ = nullptr;

    MeshBuffer* boundBuffer_ = nullptr;  // while the batches are drawn
    Device& device_;
};

}  // namespace fern::lumencore
