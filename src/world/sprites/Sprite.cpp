#include "world/sprites/Sprite.h"

#include "core/G.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Layers.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using lumencore::VariableSpeedClip;

Sprite::Sprite(const std::string& symbolId, const std::string& animation, int repeats)
    : clip(make<VariableSpeedClip>(G::device->clipDataMgr->getClipData(symbolId),
                                   G::device->materialMgr->materialBasicDefault)) {
    clip->playAnimation(animation, 0, repeats);
    node->addRenderable(clip);
    G::layers->object->addChild(node);
}

Ref<Tile> Sprite::getTile() const {
    return TransformationUtil::getTileUnderPoint({double(node->x()), double(node->y())});
}

}  // namespace fern
