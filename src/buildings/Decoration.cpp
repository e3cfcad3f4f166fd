/*
 * Creates decorations from their content rows and keeps them in the buildings dictionary from
 * created to destroy. Rows with a joint become a SequentialDecoration; the others take the plain
 * path of StandInKind.
 */
#include "buildings/Decoration.h"

#include "buildings/SequentialDecoration.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "world/BuildingsUtil.h"

namespace fern {

Decoration::Decoration(const Value& saved) : StandInKind("c_decorations", saved) {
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
    if (jointOf(G::cnt->getData("c_decorations", saved["id"])) == Joint::none)
        return StandInKind::createFromSaved(column, row, saved);
    const Ref<SequentialDecoration> joined = make<SequentialDecoration>(saved);
    joined->addToMap(column, row);
    // The object is put on the map first, so that its status is worked out with its place known.
    joined->updateSequentialStatus();
    return joined;
}

Ref<lumencore::Node> Decoration::getPreviewNode(const Value& state, int) {
    const Value row = G::cnt->getData("c_decorations", state["id"]);
    // The column and row go along because the animation of a joined decoration is chosen from them
    // as well.
    return preview({row["symbol_id"].toText(),
                    SequentialDecoration::previewAnimation(jointOf(row), state["col"].toInt(), state["row"].toInt())});
}

}  // namespace fern
