#include "buildings/decorations/Decoration.h"

#include "buildings/decorations/SequentialDecoration.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

Decoration::Decoration(const Value& saved) : StandInKind(Tables::DECORATIONS, saved) {
    show({data["symbol_id"].toText(), joinedAnimation(jointOf(data), {})});
}

void Decoration::created() {
    StandInKind::created();
    G::bldgsUtil->addWorldObjectToDictionary(this);
}

void Decoration::destroy() {
    G::bldgsUtil->removeWorldObjectFromDictionary(this);
    StandInKind::destroy();
}

Ref<WorldObject> Decoration::createFromSaved(int column, int row, const Value& saved) {
    if (jointOf(G::cnt->getData(Tables::DECORATIONS, saved["id"])) == Joint::none)
        return StandInKind::createFromSaved(column, row, saved);
    const Ref<SequentialDecoration> joined = make<SequentialDecoration>(saved);
    joined->addToMap(column, row);
    joined->updateSequentialStatus();
    return joined;
}

Ref<lumencore::Node> Decoration::getPreviewNode(const Value& state, int) {
    const Value row = G::cnt->getData(Tables::DECORATIONS, state["id"]);
    return preview({row["symbol_id"].toText(),
                    SequentialDecoration::previewAnimation(jointOf(row), state["col"].toInt(), state["row"].toInt())});
}

}  // namespace fern
