/*
 * Makes the three materials without settings once, for everybody to share, and a new object at
 * each call for those that carry settings. So changing one text's outline or one hole leaves the
 * others as they are.
 */
#include "lumencore/material/MaterialManager.h"

#include "lumencore/material/MaterialLinearParticles.h"

namespace fern::lumencore {

MaterialManager::MaterialManager()
    : materialBasicDefault(make<MaterialBasic>()), materialBasicAlphaDefault(make<MaterialBasicAlpha>()),
      materialLinearParticlesDefault(make<MaterialLinearParticles>()) {}

Ref<MaterialDistanceFieldOutline> MaterialManager::newMaterialDistanceFieldOutline() const {
    return make<MaterialDistanceFieldOutline>();
}

Ref<MaterialTexSubConst> MaterialManager::getMaterialTexSubConst(double r, double g, double b, double a) const {
    return make<MaterialTexSubConst>(r, g, b, a);
}

Ref<MaterialTexAddConst> MaterialManager::getMaterialTexAddConst(double r, double g, double b, double a) const {
    return make<MaterialTexAddConst>(r, g, b, a);
}

// The falloff keeps its default of 15 until the caller changes it on the result.
Ref<MaterialBlend> MaterialManager::getMaterialBlend(double x, double y, double r) const {
    return make<MaterialBlend>(x, y, r);
}

}  // namespace fern::lumencore
