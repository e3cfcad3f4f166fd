#pragma once

#include "lumencore/material/Material.h"
#include "lumencore/textures/TextureResource.h"

namespace fern::lumencore {

// Draws what the two basic materials would, from up to four textures at once. The batcher adds the mark of a vertex's
// texture to its opacity.
class MaterialPictures : public Material {
public:
    // Blocks without alpha need a program of their own.
    static bool takes(const TextureResource& texture) {
        return texture.isLoaded() && texture.format() != platform::TextureFormat::compressed;
    }
    static float markOf(int texture) { return 16 * float(texture); }

    void bind(Device& device, const RenderBatch& batch) override;
    static void unbind(Device& device);
};

}  // namespace fern::lumencore
