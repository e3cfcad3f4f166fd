#pragma once

#include <cstdint>
#include <span>

#include "platform/stage/Geometry.h"

namespace fern::platform {

class Canvas;

// A soft edge or shadow around an object, or a blur of it. Lengths are in the object's own units.
struct Filter {
    static constexpr double maxBlur = 255;

    enum class Kind { glow, dropShadow, blur };
    Kind kind = Kind::glow;
    std::uint32_t color = 0;
    double alpha = 1;
    double blurX = 0;
    double blurY = 0;
    double strength = 1;  // above 1 makes the edge harder: 16 gives an outline
    int passes = 1;       // up to 3: more passes, wider and rounder
    double distance = 0;  // how far a shadow falls
    double angle = 45;    // where it falls to, in degrees
    bool operator==(const Filter&) const = default;
};

double filterReach(std::span<const Filter> filters);  // how far they draw beyond a picture
// One unit of the filters is `scale` pixels.
void applyFilters(Canvas& picture, std::span<const Filter> filters, double scale);

}  // namespace fern::platform
