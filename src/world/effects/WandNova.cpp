/*
 * Combines two rings at one place: white sparks that shrink as they fly out, and fewer, slower
 * puffs of violet dust that grow and last longer.
 */
#include "world/effects/WandNova.h"

namespace fern {

WandNova::WandNova(double x, double y) {
    addRing({.texture = "magic_particle",
             .count = 200,
             .startColor = {{1, 1, 1, 1}, {1, 1, 1, 1}},
             .endColor = {{1, 1, 1, 0}, {1, 1, 1, 0}},
             .startSize = {8, 24},
             .endSize = {1, 1},
             .omega = {-4, 4},
             .velocity = {25, 150},
             .life = {0.5, 1.5},
             .radius = {30, 31}});
    // With a destination factor of one the dust adds its light to what lies behind it instead of
    // covering it.
    addRing({.texture = "dust_particle",
             .count = 50,
             .startColor = {{1, 0.5, 1, 1}, {1, 0.5, 1, 1}},
             .endColor = {{0.5, 0, 1, 0}, {0.5, 0, 1, 0}},
             .startSize = {1, 1},
             .endSize = {32, 96},
             .omega = {-1, 1},
             .velocity = {10, 70},
             .life = {1, 2.5},
             .radius = {30, 40},
             .destBlendFactor = platform::BlendFactor::one});
    // Half as high as wide, so the circles look as if they lie on the ground.
    begin({x, y}, 0.5);
}

}  // namespace fern
