#include "quests/tutorial/steps/TileStep.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "world/camera/Camera.h"
#include "world/input/TouchUtil.h"
#include "world/input/UserInputManager.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {
constexpr int afterThePlacement = -100;
}

void TileStep::onStart() {
    const Value specific = getSpecific();
    const int column = specific[1].toInt(), row = specific[2].toInt();
    targetTile_ = G::getTile(column + specific[3].toInt(), row + specific[4].toInt());
    const Value mask = maskOf(specific[0]);
    plot_ = {double(row), double(column), double(mask[0].size()) - 1, double(mask.size()) - 1};

    const Point centre = TransformationUtil::tileCoordsToWorld(row, column);
    markerPoint_->setPosition(centre.x, centre.y + Config::TRANSFORMED_TILE_HEIGHT);
    G::layers->fxBackground->addChild(markerPoint_);
    objectClip_ = Clips::make(specific[0].toText());
    objectClip_->callAfterLoad(bind(this, &TileStep::showMarker));
    showArrows({markerPoint_}, G::camera->currentZoom());

    G::inputMgr->registerForInputAction(bind(this, &TileStep::check), afterThePlacement);
    check();
}

Value TileStep::maskOf(const Value& objectId) {
    const Value row = ArrayUtil::find(G::cnt->getTable(Tables::OBJECT_MASK), "object_id", objectId);
    return row.isObject() ? row["mask"] : Value::list({Value::list({2})});
}

void TileStep::showMarker() {
    objectClip_->playAnimation("work");
    std::vector<Point> places;
    for (int i = 0; i < objectClip_->numMetaNodes(); ++i)
        if (const auto& point = objectClip_->getMetaNode(i); point.name == "tile") places.push_back({point.x, point.y});
    marker_->setup(places);
    marker_->attachAtNode(*markerPoint_, nullptr);
}

void TileStep::check() {
    const Ref<WorldObject> moved = TouchUtil::movedObject;
    if (!moved || TransformationUtil::getTileUnderPoint(moved->getCurrentPosition()) != targetTile_) return;
    onCompleted();
    AbstractPlacementBehaviour::locked = true;
}

void TileStep::onReleased() {
    marker_->clear();
    markerPoint_->detachFromParent();
}

}  // namespace fern
