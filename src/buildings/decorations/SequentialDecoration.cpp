#include "buildings/decorations/SequentialDecoration.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "media/Layers.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"

namespace fern {

namespace {

Ref<SequentialDecoration> decorationAt(int column, int row) {
    const Ref<Tile> tile = G::getTile(column, row);
    return tile ? refCast<SequentialDecoration>(tile->collider) : nullptr;
}

Joint savedJointAt(int column, int row) {
    if (column < 0 || column >= G::cfg->COLUMN_CNT || row < 0 || row >= G::cfg->ROW_CNT) return Joint::none;
    const Value& saved = G::mapBuilder->startVillage()[std::size_t(row * G::cfg->COLUMN_CNT + column)];
    return saved["type"] == "decoration" ? jointOf(G::cnt->getData(Tables::DECORATIONS, saved["id"])) : Joint::none;
}

JointNeighbours lookAround(int column, int row, const auto& jointAt) {
    JointNeighbours around;
    for (int i = 0; i < 9; ++i) around[std::size_t(i)] = jointAt(column + i % 3 - 1, row + i / 3 - 1);
    return around;
}

}  // namespace

std::string SequentialDecoration::previewAnimation(Joint joint, int column, int row) {
    return joinedAnimation(joint, lookAround(column, row, savedJointAt));
}

void SequentialDecoration::updateSequentialStatus(bool updateNeighbours) {
    const auto [row, column] = getAnchor();
    const auto jointAt = [&](int x, int y) {
        const Ref<SequentialDecoration> neighbour = decorationAt(x, y);
        if (!neighbour || neighbour == this) return Joint::none;
        if (updateNeighbours) neighbour->updateSequentialStatus(false);
        return neighbour->getJoint();
    };
    getClip()->playAnimation(joinedAnimation(getJoint(), lookAround(column, row, jointAt)));
}

Ref<lumencore::Node> SequentialDecoration::getLayer() const {
    const Joint joint = getJoint();
    return joint == Joint::path || joint == Joint::river ? G::layers->paths : Decoration::getLayer();
}

}  // namespace fern
