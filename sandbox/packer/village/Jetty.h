#pragma once

#include "sandbox/packer/village/House.h"

// What is built of planks beside the water.
namespace fern::packer {

struct Deck {
    Block block;
    double plank = 0.2;      // its width
    bool runsAlongY = true;  // the way one walks: the planks lie across it
};

void drawDeck(Drawing& drawing, const Deck& deck);
void drawPost(Drawing& drawing, const Point3& foot, double height);
// Between two posts, at the height of their ropes.
void drawRope(Drawing& drawing, const Point3& from, const Point3& to);
// Stands in the water and carries a deck: wet at its foot, with a ring of foam.
void drawPile(Drawing& drawing, Point place);

}  // namespace fern::packer
