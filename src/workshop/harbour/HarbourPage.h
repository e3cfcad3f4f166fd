#pragma once

#include "platform/stage/Geometry.h"

namespace fern {

// How the harbour's window divides its board. The ship and the fisher are always there, behind what a crate tells.
struct HarbourPage {
    static constexpr double sceneWidth = 332, height = 536, gap = 14;
    static constexpr Rectangle details{-169, -271, 338, 542};  // around the middle of the scene, which they cover

    explicit HarbourPage(const Rectangle& board)
        : main{board.x, board.y + 8, board.width - sceneWidth - gap, height}, scene{board.right() - sceneWidth,
                                                                                    board.y + 8, sceneWidth, height} {}

    const Rectangle main, scene;
};

}  // namespace fern
