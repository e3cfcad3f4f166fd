#pragma once

#include <array>
#include <string>

#include "platform/base/Value.h"

namespace fern {

// Decorations that join up with their neighbours. What they show depends on what stands around them.
enum class Joint { none, path, fence, gate, river, bridge };

// Row by row, the decoration itself in the middle.
using JointNeighbours = std::array<Joint, 9>;

Joint jointOf(const Value& decorationRow);
// Names the sides and corners where something joins: "n" is the row before, "e" the next column.
std::string joinedAnimation(Joint joint, const JointNeighbours& around);

}  // namespace fern
