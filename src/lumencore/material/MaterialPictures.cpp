/*
 * Binds one to four textures for a batch whose vertices tell by their opacity which one they use.
 */
#include "lumencore/material/MaterialPictures.h"

#include "lumencore/Device.h"
#include "lumencore/material/ShaderManager.h"
#include "lumencore/render/RenderBatcher.h"

namespace fern::lumencore {

void MaterialPictures::bind(Device& device, const RenderBatch& batch) {
    // The first texture's mark is 0, so its opacities are plain and the simpler shader will do.
    if (!batch.moreTextures[0]) return Material::bind(device, batch, *device.shaderMgr->basicAlpha);

    Material::bind(device, batch, *device.shaderMgr->pictures);
    for (int sampler = 1; const Ref<TextureResource>& texture : batch.moreTextures)
        if (texture) device.gpu->setTexture(sampler++, texture->texture());
}

void MaterialPictures::unbind(Device& device) {
    // Sampler 0 is left out, as Material::bind sets it for each batch.
    for (int sampler = 1; sampler < 4; ++sampler) device.gpu->setTexture(sampler, nullptr);
}

}  // namespace fern::lumencore
