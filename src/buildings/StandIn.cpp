#include "buildings/StandIn.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"

namespace fern {

using lumencore::Clip;
using lumencore::Material;
using lumencore::Node;

StandIn::StandIn(std::string_view table, const Value& saved) {
    id = saved["id"].toText();
    data = table.empty() ? Value{{"id", id}} : G::cnt->getData(table, id);
}

void StandIn::show(const Look& look) { setClip(makeClip(look, G::device->materialMgr->materialBasicDefault, -1)); }

Ref<Node> StandIn::preview(const Look& look) {
    const Ref<Node> node = make<Node>();
    node->touchEnabled = false;
    node->addRenderable(makeClip(look, foggyMaterial, 0));
    return node;
}

Ref<Clip> StandIn::makeClip(const Look& look, const Ref<Material>& material, int repeats) {
    const Ref<Clip> clip = make<Clip>(G::device->clipDataMgr->getClipData(look.symbol), material);
    clip->playAnimation(look.animation, 0, repeats);
    return clip;
}

int StandIn::secondsSince(const Value& time) { return int(G::timeMgr->getCurrentTime() - time.toInt64()); }

}  // namespace fern
