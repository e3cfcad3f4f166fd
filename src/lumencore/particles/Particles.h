#pragma once

#include "lumencore/material/Material.h"
#include "lumencore/particles/ParticleSpawner.h"
#include "lumencore/render/MeshBuffer.h"
#include "lumencore/scene/Renderable.h"
#include "lumencore/textures/TextureResource.h"

namespace fern::lumencore {

// Sparkles, dust and bursts. The GPU moves the particles; here they are only born, while the system is drawn.
class Particles : public Renderable {
public:
    Particles(Ref<Material> material, Device& device);

    Ref<Material> material;
    Ref<TextureResource> textureResource;  // nothing happens without one
    Ref<ParticleSpawnerBehaviour> spawner;
    platform::BlendFactor srcBlendFactor = platform::BlendFactor::one;
    platform::BlendFactor destBlendFactor = platform::BlendFactor::one;

    double spawnRate = 0;    // particles a second
    double spawnLimit = -1;  // how many are still to come; negative for no end

    // How many may live at once. A new number ends those that live now.
    int quota() const { return int(expiries_.size()); }
    void setQuota(int quota);

    // The next particles are born at the origin, not along the way to it.
    void resetSpawner() { spawner->tick(0); }
    void dispose();  // it cannot be drawn any more

    const Bounds& getBounds() override { return bounds_; }

    // --- For drawing

    void advance();
    MeshBuffer& mesh() { return mesh_; }
    double clock() const;  // the time in which births are told

private:
    struct Vertex {
        float birth, life, cornerX, cornerY;
        float startX, startY, deltaX, deltaY;
        float startSize, deltaSize, startRotation, deltaRotation;
        std::uint32_t startColor, endColor;
    };

    void spawnInto(int slot, double birth);

    Device& device_;
    const Bounds bounds_ = {-50, -50, 50, 50};
    const double clockBegin_;  // keeps the GPU's numbers small, however long the game runs
    Mesh<Vertex> mesh_;
    std::vector<double> expiries_;  // of each slot
    int nextSlot_ = 0;
    double debt_ = 0;  // particles owed
    bool isDisposed_ = false;
};

}  // namespace fern::lumencore
