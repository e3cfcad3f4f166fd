#pragma once

#include "lumencore/material/Material.h"

namespace fern::lumencore {

// Particles that move, grow, turn and change colour evenly over their life.
class MaterialLinearParticles : public Material {
public:
    void bind(Device& device, const RenderBatch& batch) override;
};

}  // namespace fern::lumencore
