/*
 * Each override picks its shader and constants and passes them to the static bind, which sets the
 * texture, program, blending and constants for one batch. The shaders come from the device's
 * ShaderManager.
 */
#include "lumencore/material/Material.h"

#include "lumencore/Device.h"
#include "lumencore/material/ShaderManager.h"
#include "lumencore/render/RenderBatcher.h"

namespace fern::lumencore {

void Material::bind(Device& device, const RenderBatch& batch, Shader& shader, std::span<const float> constants,
                    BlendFactor source) {
    platform::Gpu& gpu = *device.gpu;
    gpu.setTexture(0, batch.texture->texture());
    gpu.setProgram(shader.programFor(gpu, batch.texture->format()));
    // The shaders' colours are already multiplied by their alpha, hence the usual source factor of
    // one.
    gpu.setBlend(source, BlendFactor::oneMinusSourceAlpha);
    gpu.setVertexConstants(0, device.screenMapping());
    if (!constants.empty()) gpu.setFragmentConstants(0, constants);
}

void MaterialBasic::bind(Device& device, const RenderBatch& batch) {
    Material::bind(device, batch, *device.shaderMgr->basic);
}

void MaterialBasicAlpha::bind(Device& device, const RenderBatch& batch) {
    Material::bind(device, batch, *device.shaderMgr->basicAlpha);
}

void MaterialTexSubConst::bind(Device& device, const RenderBatch& batch) {
    Material::bind(device, batch, *device.shaderMgr->texSubConst, color_);
}

void MaterialTexAddConst::bind(Device& device, const RenderBatch& batch) {
    // This shader applies the vertex opacity to alpha alone, so the blending has to multiply the
    // colours.
    Material::bind(device, batch, *device.shaderMgr->texAddConst, color_, BlendFactor::sourceAlpha);
}

void MaterialBlend::bind(Device& device, const RenderBatch& batch) {
    // The order is the shader's: centre, falloff, radius. With radius 100 and falloff 15, a pixel
    // at distance 100 is clear and one at 115 is full.
    const float hole[] = {float(blendX), float(blendY), float(blendFalloff), float(blendRadius)};
    Material::bind(device, batch, *device.shaderMgr->blend, hole);
}

}  // namespace fern::lumencore
