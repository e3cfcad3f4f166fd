/*
 * Hands out materials: the three defaults live as long as the manager and can be shared freely,
 * since they hold no settings, while each method returns a fresh object for the caller to keep.
 */
#pragma once

#include "lumencore/material/MaterialDistanceFieldOutline.h"

namespace fern::lumencore {

// The shared materials, and new ones of the other kinds.
class MaterialManager : public Object {
public:
    MaterialManager();

    const Ref<Material> materialBasicDefault;
    const Ref<Material> materialBasicAlphaDefault;
    const Ref<Material> materialLinearParticlesDefault;

    Ref<MaterialDistanceFieldOutline> newMaterialDistanceFieldOutline() const;
    // Channels count from 0 to 1, as in the shader: an r of 0.25 takes a quarter of full red.
    Ref<MaterialTexSubConst> getMaterialTexSubConst(double r = 0, double g = 0, double b = 0, double a = 0) const;
    Ref<MaterialTexAddConst> getMaterialTexAddConst(double r = 0, double g = 0, double b = 0, double a = 0) const;
    Ref<MaterialBlend> getMaterialBlend(double x = 0, double y = 0, double r = 0) const;
};

}  // namespace fern::lumencore
