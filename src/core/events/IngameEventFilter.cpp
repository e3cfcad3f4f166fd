/*
 * Checks events against a filter's type and data, and turns a filter into the text key under which
 * EventBus stores it.
 */
#include "core/events/IngameEventFilter.h"

#include <map>

#include "core/events/IngameEvent.h"

namespace fern {

bool IngameEventFilter::matches(const IngameEvent& event) const {
    if (!type_.isNothing() && type_.text() != event.type) return false;
    if (data_.isNothing()) return true;

    // Built only after the cheaper type check has passed.
    const Value data = event.getAdditionalServerData();
    if (data.isNothing()) return true;
    for (const auto [name, wanted] : data_.members())
        if (!data.has(name) || !(wanted.isNothing() || data[name] == wanted)) return false;
    return true;
}

std::string IngameEventFilter::toString() const {
    // Sorted by name, so the order in which the members arrived does not change the key.
    std::map<std::string_view, const Value*> sorted;
    for (const auto [name, wanted] : data_.members()) sorted[name] = &wanted;

    std::string key = type_.isNothing() ? "null" : type_.toText();
    for (const auto& [name, wanted] : sorted)
        key += ";" + std::string(name) + ":" + (wanted->isTrue() ? wanted->toText() : "null");
    return key;
}

}  // namespace fern
