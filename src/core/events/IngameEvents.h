/*
 * Defines the events that game code creates and passes to EventBus::dispatchEvent. Each class
 * fixes its type string and supplies its own server data, while the base class adds the timestamp.
 * Filters compare that string and the member names of the data, so renaming either one changes
 * what the server gets to hear.
 */
#pragma once

#include <string>

#include "core/events/IngameEvent.h"

// The kinds of in-game events.
namespace fern {

class IInteractable;

// A window has opened or closed. The data may still change: the server gets what it holds when it is told.
class PopupEvent : public IngameEvent {
public:
    const std::string& getName() const { return name_; }
    const Value& getData() const { return data_; }
    // The members of the data and the name share one level: data {"id": 5} of a window "shop"
    // becomes {"id": 5, "name": "shop"}.
    Value getAdditionalServerData() const override;

protected:
    // Protected, so that the type string comes from a subclass and not from whoever opens a
    // window.
    PopupEvent(std::string type, std::string name, Value data)
        : IngameEvent(std::move(type)), name_(std::move(name)), data_(std::move(data)) {}

private:
    std::string name_;
    Value data_;
};

class PopupOpenedEvent : public PopupEvent {
public:
    explicit PopupOpenedEvent(std::string name, Value data = {})
        : PopupEvent("POPUP_OPENED_EVENT", std::move(name), std::move(data)) {}
};

class PopupClosedEvent : public PopupEvent {
public:
    // Public, so that code outside can refer to the type without repeating the string.
    static constexpr const char* TYPE = "POPUP_CLOSED_EVENT";

    explicit PopupClosedEvent(std::string name, Value data = {}) : PopupEvent(TYPE, std::move(name), std::move(data)) {}
};

// A tab of the shop or the stash.
class TabEvent : public IngameEvent {
public:
    // Unlike with a popup, the extra data stays nested under "data", and that member is left out
    // when there is none. A filter can thus name "name" and "popup" directly, but not what lies
    // inside the data.
    Value getAdditionalServerData() const override;

protected:
    TabEvent(std::string type, std::string name, std::string popup, Value data)
        : IngameEvent(std::move(type)), name_(std::move(name)), popup_(std::move(popup)), data_(std::move(data)) {}

private:
    std::string name_;
    std::string popup_;
    // Nothing by default, which getAdditionalServerData tells apart from an empty object.
    Value data_;
};

class TabSelectedEvent : public TabEvent {
public:
    TabSelectedEvent(std::string name, std::string popup, Value data = {})
        : TabEvent("TAB_SELECTED_EVENT", std::move(name), std::move(popup), std::move(data)) {}
};

class TabUnselectedEvent : public TabEvent {
public:
    TabUnselectedEvent(std::string name, std::string popup, Value data = {})
        : TabEvent("TAB_UNSELECTED_EVENT", std::move(name), std::move(popup), std::move(data)) {}
};

// An action on something that stands on the map is done.
class InteractableActionEvent : public IngameEvent {
public:
    static constexpr const char* TYPE = "WO_ACTION_COMPLETE_EVENT";

    // Reads the ids and the type at once, so the event describes the interactable as it was at
    // this moment.
    InteractableActionEvent(const IInteractable& interactable, std::string action);

    const std::string& getAction() const { return action_; }
    const std::string& getId() const { return id_; }
    // Kept as a Value, unlike the other members, which are plain strings.
    const Value& getUId() const { return uid_; }
    const std::string& getInteractableType() const { return interactableType_; }
    Value getAdditionalServerData() const override;

private:
    std::string action_;
    std::string id_;
    Value uid_;
    std::string interactableType_;
};

class VillageVisitedEvent : public IngameEvent {
public:
    explicit VillageVisitedEvent(std::string friendId)
        : IngameEvent("VILLAGE_VISITED_EVENT"), friendId_(std::move(friendId)) {}

    const std::string& getFriendId() const { return friendId_; }
    // A filter can pick out the visits to one friend by this member.
    Value getAdditionalServerData() const override { return {{"friendId", friendId_}}; }

private:
    std::string friendId_;
};

// Subtypes: "h_lvl_up", "h_rattle_icon", "h_progress", "h_bldg_add", "h_deco_add", "h_bldg_rem", "h_deco_rem".
class HappinessEvent : public IngameEvent {
public:
    // Takes any string without checking it. All subtypes share one event type, so listeners and
    // filters have to look at the subtype.
    explicit HappinessEvent(std::string subtype) : IngameEvent("HAPPINESS_EVENT"), subtype_(std::move(subtype)) {}

    const std::string& getSubtype() const { return subtype_; }
    Value getAdditionalServerData() const override { return {{"subtype", subtype_}}; }

private:
    std::string subtype_;
};

// The player has accepted a deal of the publisher.
class OrboDealEvent : public IngameEvent {
public:
    explicit OrboDealEvent(Value data) : IngameEvent("ORBO_DEAL_EVENT"), data_(std::move(data)) {}

    const Value& getData() const { return data_; }
    // Sends the deal's data as it is, without a member around it, so filters name the deal's own
    // members.
    Value getAdditionalServerData() const override { return data_; }

private:
    Value data_;
};

}  // namespace fern
