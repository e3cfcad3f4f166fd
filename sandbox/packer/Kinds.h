#pragma once

#include "sandbox/packer/Plan.h"

// The kinds of assets. A new one is a file of its own with its function, and a line here.
// clang-format off
#define FERN_ASSET_KINDS(kind) \
    kind(planInterface) /* its maps come before the content, which is checked against them */ \
    kind(planBuildings) \
    kind(planComic) \
    kind(planContent) \
    kind(planEffects) \
    kind(planFaces) \
    kind(planFigures) \
    kind(planFonts) \
    kind(planGround) \
    kind(planJoins) \
    kind(planLand) \
    kind(planLibraries) \
    kind(planPlants) \
    kind(planSounds) \
    kind(planSplashes)
// clang-format on

namespace fern::packer {

#define FERN_DECLARE_KIND(function) void function(Plan& plan);
FERN_ASSET_KINDS(FERN_DECLARE_KIND)
#undef FERN_DECLARE_KIND

}  // namespace fern::packer
