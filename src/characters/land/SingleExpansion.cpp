#include "characters/land/SingleExpansion.h"

#include "core/Config.h"
#include "core/G.h"
#include "media/Layers.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"
#include "world/WorldObjectKind.h"

namespace fern {

SingleExpansion::SingleExpansion(const Value& row)
    : left_(row["anchor_point"][0].toInt()), top_(row["anchor_point"][1].toInt()), width_(row["width"].toInt()),
      height_(row["height"].toInt()) {}

bool SingleExpansion::hasTileBelongToExpansion(int column, int row) const {
    return column >= left_ && column < left_ + width_ && row >= top_ && row < top_ + height_;
}

void SingleExpansion::show() {
    for (const Value& saved : G::mapBuilder->startVillage()) {
        const int column = saved["col"].toInt(-1), row = saved["row"].toInt(-1);
        if (!saved.has("id") || !hasTileBelongToExpansion(column, row) || !G::getTile(column, row)->isFogged())
            continue;
        const WorldObjectKind* kind = MapBuilder::getClass(saved["type"].text());
        if (!kind) continue;
        const Ref<lumencore::Node> preview = kind->getPreviewNode(saved, 0);
        const Point centre = TransformationUtil::tileCoordsToWorld(row, column);
        preview->setPosition(centre.x, centre.y);
        G::layers->object->addChild(preview);
    }
}

}  // namespace fern
