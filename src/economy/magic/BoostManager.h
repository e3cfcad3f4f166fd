#pragma once

#include <limits>

#include "economy/magic/MagicRows.h"

namespace fern {

// Boosts: tools that do several steps of a hero's work at once. The work itself charges their cost.
class BoostManager : public Object {
public:
    using Targets = MagicRows::Targets;

    BoostManager();

    // Lists of rows: those for this action that the player can pay and that fit the steps left.
    Value getAvailableBoosts(const Targets& objects, std::string_view actionType,
                             std::int64_t availableActionsCount = std::numeric_limits<unsigned>::max()) const;
    Value getBoosts(const Targets& objects, std::string_view actionType) const;  // with those that cannot be paid

    static void boostTargets(const Targets& objects, std::string_view boostId);  // tells the server and the quests

private:
    const MagicRows boosts_;
};

}  // namespace fern
