#pragma once

#include <string>

#include "sandbox/packer/paint/Drawing.h"

// What grows. Everything stands on the drawing's origin.
namespace fern::packer {

// A puff of leaves with a wavy edge, lighter on top.
void drawPuff(Drawing& drawing, Point centre, double radius, const Colour& colour, unsigned seed, double squash = 0.92);

struct Tree {
    std::string shape = "round";  // round, wide, tall, conifer, poplar, willow, bare
    Colour leaves{"leaf"};
    Colour trunk{"plank"};
    double size = 1;
    unsigned seed = 1;
    Colour fruit;  // drawn when `fruits` is above 0
    int fruits = 0;
};

Drawing wholeTree(const Tree& tree);  // with its shadow
void drawTrunk(Drawing& drawing, const Tree& tree);
void drawCrown(Drawing& drawing, const Tree& tree);
void drawTreeShadow(Drawing& drawing, double size);
void drawStump(Drawing& drawing, double size, const Colour& wood);
// A young tree of two or three twigs.
void drawSapling(Drawing& drawing, double size, const Colour& leaves);

void drawLeaf(Drawing& drawing, Point from, Point to, double width, const Colour& colour, double line = 1.2);
void drawFlower(Drawing& drawing, Point at, double radius, const Colour& petals, const Colour& heart, int count = 5);
void drawStone(Drawing& drawing, Point at, double width, double height, const Colour& colour, unsigned seed);

}  // namespace fern::packer
