#pragma once

#include <ranges>

#include "lumencore/clips/Clip.h"

namespace fern::lumencore {

// The attachment points of a clip's current frame: `for (const MetaNode& point : metaNodes(*clip))`.
inline auto metaNodes(const Clip& clip) {
    return std::views::iota(0, clip.numMetaNodes()) |
           std::views::transform([&clip](int index) -> const MetaNode& { return clip.getMetaNode(index); });
}

}  // namespace fern::lumencore
