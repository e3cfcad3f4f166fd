#include "characters/land/ExpansionMarker.h"

#include <cmath>

#include "buildings/Look.h"
#include "core/Config.h"
#include "core/G.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"

namespace fern {

using lumencore::Node;

void ExpansionMarker::drawAround(const Ref<Node>& landNode) {
    constexpr double halfWidth = 446, halfHeight = 210, offset = 2;
    constexpr double top = -halfHeight - Config::TRANSFORMED_TILE_HEIGHT / 2;
    const double across = std::round(Config::TRANSFORMED_TILE_WIDTH) / 2;
    const double down = std::round(Config::TRANSFORMED_TILE_HEIGHT) / 2;

    std::vector<Ref<Node>> pieces;
    const auto add = [&](const char* clip, const char* animation, double x, double y) {
        const Ref<Node> piece = pieces.emplace_back(make<Node>());
        piece->touchEnabled = false;
        piece->addRenderable(Look{clip, animation}.clip());
        piece->setPosition(landNode->x() + x + offset, landNode->y() + top + y + offset);
        G::layers->object->addChild(piece);
    };
    add("expansion_corner", "nw", 0, down);
    add("expansion_corner", "sw", across - halfWidth, halfHeight);
    add("expansion_corner", "ne", halfWidth - across, halfHeight);
    add("expansion_corner", "se", 0, 2 * halfHeight - down);
    for (int i = 1; i <= 4; ++i) {
        add("expansion_flag", "n", i * across, (i + 1) * down);
        add("expansion_flag", "w", -i * across, (i + 1) * down);
        add("expansion_flag", "e", halfWidth - (i + 1) * across, halfHeight + i * down);
        add("expansion_flag", "s", (i + 1) * across - halfWidth, halfHeight + i * down);
    }

    landNode->addSingleTimeListener(lumencore::NodeTouchEvent::DESTROY, unowned([pieces] {
                                        for (const Ref<Node>& piece : pieces) piece->detachFromParent();
                                    }));
}

}  // namespace fern
