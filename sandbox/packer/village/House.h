#pragma once

#include <string>
#include <vector>

#include "sandbox/packer/paint/Drawing.h"
#include "sandbox/packer/village/Projection.h"

namespace fern::packer {

// A block on the ground: from (x0, y0), the far corner, to (x1, y1), the near one.
struct Block {
    double x0 = 0, y0 = 0, x1 = 1, y1 = 1;
    double z = 0;
    double height = 1;

    double top() const { return z + height; }
    double middleX() const { return (x0 + x1) / 2; }
    double middleY() const { return (y0 + y1) / 2; }
};

enum class Side { left, right };  // the faces that one sees

struct Opening {
    std::string kind;  // door, window, plain_window, round_window, gate, oven, kennel_door
    Side side = Side::left;
    double at = 0;  // from the face's left end
    Colour colour;
};

struct House {
    Block block;
    std::string walls = "plaster";  // plaster, timber, stone, log, plank, brick, open
    Colour wallColour{"wall"};
    std::string roof = "gable_x";  // gable_x, gable_y, hip, lean, flat, none
    Colour roofColour{"red"};
    std::string cover = "tiles";  // tiles, straw, planks, stripes
    double rise = 0.66;
    double overhang = 0.13;
    std::vector<Opening> openings;
};

constexpr double rightLight = 0.80;  // faces that look right lie in half shade

void drawGroundShadow(Drawing& drawing, const Block& block);
void drawHouse(Drawing& drawing, const House& house);
void drawRoof(Drawing& drawing, const House& house);  // on top of its block
// A plain box of one colour, for steps, chimneys, crates.
void drawBox(Drawing& drawing, const Block& block, const Colour& colour, double line = 2);
void drawOpening(Drawing& drawing, const Matrix& face, const Opening& opening, const Colour& trim);

// A round tower with a pointed roof; `radius` in tiles.
void drawTower(Drawing& drawing, Point centre, double radius, double height, const Colour& wall, const Colour& roof,
               double rise, const std::string& cover);

}  // namespace fern::packer
