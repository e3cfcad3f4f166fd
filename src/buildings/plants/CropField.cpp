#include "buildings/plants/CropField.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Layers.h"

namespace fern {

using lumencore::Node;

CropField::CropField(const Value& saved) : StandInKind(Tables::CROPS, saved) {
    show({"cropfield", "1"});
    if (id == "empty") return;
    cropNode_ = make<Node>();
    cropNode_->addRenderable(makeClip({id, stageAt(data, secondsSince(saved["state"]["plant_time"]))},
                                      G::device->materialMgr->materialBasicDefault, -1));
    G::layers->object->addChild(cropNode_);
}

Ref<Node> CropField::getPreviewNode(const Value& state, int dt) {
    const Ref<Node> field = preview({"cropfield", "1"});
    if (state["id"] != "empty")
        field->addRenderable(makeClip({state["id"].toText(), stageAt(G::cnt->getData(Tables::CROPS, state["id"]), dt)},
                                      foggyMaterial, 0));
    return field;
}

std::string CropField::stageAt(const Value& crop, int age) {
    int stage = 1;
    for (const char* end : {"sprout_time", "grow_time", "wither_time"}) stage += age >= crop[end].toInt();
    return std::to_string(stage);
}

void CropField::updatePosition(double x, double y) {
    StandInKind::updatePosition(x, y);
    if (cropNode_) cropNode_->copyTransformationFrom(*node);
}

Ref<Node> CropField::getLayer() const { return G::layers->paths; }

void CropField::destroy() {
    if (cropNode_) cropNode_->detachFromParent();
    StandInKind::destroy();
}

}  // namespace fern
