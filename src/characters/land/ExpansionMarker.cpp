/*
 * Draws a border of corner posts and flags around a land node and hides the pieces that have
 * clouded land behind them. The pieces are placed once, in the constructor; after that refresh
 * only switches their visibility, at the start and when unlocks change or land is unfogged. They
 * lie on the object layer and not under the land node, so remove has to detach them when that node
 * is destroyed.
 */
#include "characters/land/ExpansionMarker.h"

#include <cmath>

#include "buildings/Look.h"
#include "characters/land/SingleExpansion.h"
#include "core/Config.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"
#include "world/GameManager.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using lumencore::Node;

void ExpansionMarker::drawAround(const Ref<Node>& landNode) {
    const auto marker = make<ExpansionMarker>(*landNode);
    // The captured reference keeps the marker alive until the event comes, as nothing else here
    // holds on to it.
    landNode->addSingleTimeListener(lumencore::NodeTouchEvent::DESTROY, unowned([marker] { marker->remove(); }));
}

ExpansionMarker::ExpansionMarker(const Node& landNode) {
    // The land is a diamond on the screen: x runs from -halfWidth to halfWidth around the node,
    // and y from 0 at the upper corner to 2 * halfHeight at the lower one.
    constexpr double halfWidth = 446, halfHeight = 210, offset = 2;
    constexpr double top = -halfHeight - Config::TRANSFORMED_TILE_HEIGHT / 2;
    const double across = std::round(Config::TRANSFORMED_TILE_WIDTH) / 2;
    const double down = std::round(Config::TRANSFORMED_TILE_HEIGHT) / 2;

    // `out` leads away from the land, in half tiles.
    const auto add = [&](const char* clip, const char* animation, double x, double y, Point out) {
        const Ref<Node> node = make<Node>();
        node->touchEnabled = false;
        node->addRenderable(Look{clip, animation}.clip());
        node->setPosition(landNode.x() + x + offset, landNode.y() + top + y + offset);
        G::layers->object->addChild(node);
        // The point behind starts from the piece's final position, so {1, -1} lands half a tile to
        // the right and half a tile up, across a slanting border.
        pieces_.push_back({node, {node->x() + out.x * across, node->y() + out.y * down}});
    };
    add("expansion_corner", "nw", 0, down, {0, -1});
    add("expansion_corner", "sw", across - halfWidth, halfHeight, {-1, 0});
    add("expansion_corner", "ne", halfWidth - across, halfHeight, {1, 0});
    add("expansion_corner", "se", 0, 2 * halfHeight - down, {0, 1});
    // Equal half-tile steps in x and y follow the slope. Four flags between two corners give six
    // pieces along a side, one for each tile.
    for (int i = 1; i <= 4; ++i) {
        add("expansion_flag", "n", i * across, (i + 1) * down, {1, -1});
        add("expansion_flag", "w", -i * across, (i + 1) * down, {-1, -1});
        add("expansion_flag", "e", halfWidth - (i + 1) * across, halfHeight + i * down, {1, 1});
        add("expansion_flag", "s", (i + 1) * across - halfWidth, halfHeight + i * down, {-1, 1});
    }
}

void ExpansionMarker::created() {
    G::unlockMgr->unlocksChanged.add(bind(this, &ExpansionMarker::refresh));
    G::gameMgr->expansionUnfogged.add(bind(this, &ExpansionMarker::refresh));
    // The signals tell only of later changes, so the first state is worked out here.
    refresh();
}

void ExpansionMarker::refresh() {
    for (const auto& [node, behind] : pieces_) {
        const Ref<Tile> tile = TransformationUtil::getTileUnderPoint(behind, false);
        const Ref<SingleExpansion> land = tile ? TransformationUtil::getExpansionUnderTile(*tile) : nullptr;
        // Where no tile or no land lies behind the border, the piece stays visible.
        node->setVisible(!land || !land->isUnderClouds());
    }
}

void ExpansionMarker::remove() {
    for (const Piece& piece : pieces_) piece.node->detachFromParent();
}

}  // namespace fern
