/*
 * Walks the widget tree and gathers the widgets whose containerId is among the wanted ids. The
 * three public methods share one search, which never tests the root itself.
 */
#include "quests/tutorial/GUIElementFinder.h"

#include <algorithm>

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace {

void collect(std::span<const Value> ids, const GUIContainer& parent, GUIElementFinder::Widgets& found) {
    for (const Ref<GUIContainer>& child : parent.children()) {
        // A widget is added once, however many ids match it, and before its descendants. The
        // result follows the order of the tree, not that of the ids.
        if (std::ranges::any_of(ids, [&](const Value& id) { return id.text() == child->containerId; }))
            found.push_back(child);
        collect(ids, *child, found);
    }
}

}  // namespace

Ref<GUIContainer> GUIElementFinder::find(std::string_view id, const GUIContainer& root) {
    // The whole tree is searched even though only the first match is kept.
    const Widgets found = findMultiple(id, root);
    return found.empty() ? nullptr : found.front();
}

GUIElementFinder::Widgets GUIElementFinder::findMultiple(std::string_view id, const GUIContainer& root) {
    return findMultipleArray(Value::list({id}), root);
}

GUIElementFinder::Widgets GUIElementFinder::findMultipleArray(const Value& ids, const GUIContainer& root) {
    // An empty id would match widgets whose containerId is empty, so it is refused before the
    // search.
    if (ids[0].text().empty()) throw Error("id must not be null");
    Widgets found;
    collect(ids.items(), root, found);
    return found;
}

}  // namespace fern
