/*
 * Binds the particle shader, then replaces the blending and the vertex constants that
 * Material::bind has just set. The order matters: done earlier, both would be overwritten.
 */
#include "lumencore/material/MaterialLinearParticles.h"

#include "lumencore/Device.h"
#include "lumencore/material/ShaderManager.h"
#include "lumencore/render/RenderBatcher.h"

namespace fern::lumencore {

void MaterialLinearParticles::bind(Device& device, const RenderBatch& batch) {
    Material::bind(device, batch, *device.shaderMgr->linearParticles);
    const Particles& particles = *batch.particles;
    device.gpu->setBlend(particles.srcBlendFactor, particles.destBlendFactor);

    // The positions are the node's own.
    const Node& node = *batch.node;
    const auto [factorX, factorY, offsetX, offsetY] = device.screenMapping();
    // Folds the node's scale and place into the screen mapping. With scale 2 and derivedX 100, a
    // particle at 10 lands on pixel 120. The clock goes to vc[1].x, from which the shader works
    // out each age.
    const float constants[] = {factorX * float(node.derivedScaleX()),
                               factorY * float(node.derivedScaleY()),
                               offsetX + factorX * float(node.derivedX()),
                               offsetY + factorY * float(node.derivedY()),
                               float(particles.clock()),
                               0,
                               0,
                               0};
    device.gpu->setVertexConstants(0, constants);
}

}  // namespace fern::lumencore
