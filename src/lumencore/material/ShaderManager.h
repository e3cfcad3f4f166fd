/*
 * Holds one Shader for each way of drawing; materials fetch theirs here when they bind.
 */
#pragma once

#include "lumencore/material/Shader.h"

namespace fern::lumencore {

// The shaders of the materials.
class ShaderManager : public Object {
public:
    ShaderManager();

    const Ref<Shader> basic;
    const Ref<Shader> basicAlpha;
    const Ref<Shader> pictures;
    const Ref<Shader> distanceFieldOutline;
    const Ref<Shader> texSubConst;
    const Ref<Shader> texAddConst;
    const Ref<Shader> blend;
    const Ref<Shader> linearParticles;

    // The Shader objects stay the same, only their GPU programs are dropped.
    void restoreAfterContextLoss();
};

}  // namespace fern::lumencore
