#pragma once

#include <span>
#include <vector>

#include "lumencore/material/Material.h"
#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Renderable.h"
#include "lumencore/textures/TextureResource.h"

namespace fern::lumencore {

// A polygon filled with a texture. It is touched inside its outline only, so a hole lets touches through.
class Shape : public Renderable {
public:
    explicit Shape(Ref<Material> material) : Renderable(Kind::shape), material(std::move(material)) {}

    Ref<Material> material;
    Ref<TextureResource> textureResource;

    // A new outline: one clear corner a point. One that crosses itself is filled in part.
    void setPath(std::span<const Point> path);
    void setAlphaForAll(double a = 1);
    // Spreads the texture over the bounds, then scales and moves it.
    void makePlanarUv(double offX = 0, double offY = 0, double scaleX = 1, double scaleY = 1);

    const Bounds& getBounds() override { return bounds_; }
    Hitmask* getHitmask() override { return &hitmask_; }

    // --- For the renderer

    std::span<const Vertex> vertices() const { return vertices_; }
    std::span<const std::uint32_t> indices() const { return indices_; }  // three a triangle

private:
    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    Bounds bounds_;
    Hitmask hitmask_;
};

}  // namespace fern::lumencore
