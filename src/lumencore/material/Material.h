#pragma once

#include <cstdint>
#include <span>

#include "platform/base/Object.h"
#include "platform/gpu/Gpu.h"

namespace fern::lumencore {

class Device;
class Shader;
struct RenderBatch;

// How something is drawn: the program, its constants, and how the result is laid over the picture. Renderables that
// share a material and a texture are drawn together.
class Material : public Object {
public:
    // Prepares the GPU for a batch.
    virtual void bind(Device& device, const RenderBatch& batch) = 0;

protected:
    using BlendFactor = platform::BlendFactor;

    // For positions on the screen.
    static void bind(Device& device, const RenderBatch& batch, Shader& shader, std::span<const float> constants = {},
                     BlendFactor source = BlendFactor::one);
};

// The texture as it is. The opacity of nodes has no effect on it.
class MaterialBasic : public Material {
public:
    void bind(Device& device, const RenderBatch& batch) override;
};

// The texture times the opacity of node and vertices.
class MaterialBasicAlpha : public Material {
public:
    void bind(Device& device, const RenderBatch& batch) override;
};

// The texture less a colour: a tint.
class MaterialTexSubConst : public Material {
public:
    explicit MaterialTexSubConst(double r = 0, double g = 0, double b = 0, double a = 0)
        : color_{float(r), float(g), float(b), float(a)} {}
    void bind(Device& device, const RenderBatch& batch) override;

private:
    const float color_[4];
};

// The texture plus a colour: a highlight.
class MaterialTexAddConst : public Material {
public:
    explicit MaterialTexAddConst(double r = 0, double g = 0, double b = 0, double a = 0)
        : color_{float(r), float(g), float(b), float(a)} {}
    void bind(Device& device, const RenderBatch& batch) override;

private:
    const float color_[4];
};

// The texture with a round hole: clear within the radius, full beyond the falloff. In pixels of the screen.
class MaterialBlend : public Material {
public:
    explicit MaterialBlend(double x = 0, double y = 0, double r = 0) : blendX(x), blendY(y), blendRadius(r) {}
    void bind(Device& device, const RenderBatch& batch) override;

    double blendX;
    double blendY;
    double blendRadius;
    double blendFalloff = 15;
};

}  // namespace fern::lumencore
