#pragma once

#include <array>

#include "economy/magic/MagicRows.h"

namespace fern {

class WorldObject;

// What the magic wand does: for a price, an object jumps to another state, or forward in time.
class StateChangeManager : public Object {
public:
    using Objects = std::vector<Ref<WorldObject>>;

    StateChangeManager();

    Value getAvailableStateChanges(const Objects& objects) const;  // a list of rows
    // The id of the change that a tap in wand mode makes; empty for none.
    std::string getDefaultStateChange(WorldObject& object);
    static bool canShow(const Value& stateChange);
    static bool isStateChangeApplicable(const Value& stateChange, const Objects& objects);

    // Charges once, changes them all and tells the server.
    static void changeTargetsState(const Objects& objects, std::string_view stateChangeId);

private:
    const MagicRows changes_;
    std::map<std::array<std::string, 3>, Value> defaults_;  // rows by type, id and state
};

}  // namespace fern
