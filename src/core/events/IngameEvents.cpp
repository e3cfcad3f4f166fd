/*
 * Builds the data that the server receives and that filters are matched against, anew on each
 * call.
 */
#include "core/events/IngameEvents.h"

#include "world/IInteractable.h"

namespace fern {

Value PopupEvent::getAdditionalServerData() const {
    // A copy, so that adding the name leaves the event's own data alone. Set last, the name
    // replaces any "name" in the data.
    Value data = data_.isObject() ? data_.clone() : Value::object();
    data.set("name", name_);
    return data;
}

Value TabEvent::getAdditionalServerData() const {
    Value data{{"name", name_}, {"popup", popup_}};
    if (!data_.isNothing()) data.set("data", data_);
    return data;
}

// Copies what it needs, so the queued event does not depend on the interactable staying alive.
InteractableActionEvent::InteractableActionEvent(const IInteractable& interactable, std::string action)
    : IngameEvent(TYPE), action_(std::move(action)), id_(interactable.getId()), uid_(interactable.getUId()),
      interactableType_(interactable.getType()) {}

Value InteractableActionEvent::getAdditionalServerData() const {
    return {{"action", action_}, {"id", id_}, {"uid", uid_}, {"interactableType", interactableType_}};
}

}  // namespace fern
