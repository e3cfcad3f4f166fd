/*
 * Picks the boosts that suit a group of objects and an action, and reports the use of one to the
 * server and the quests. `MagicRows` narrows the table to the objects' type first, and the tests
 * here do the rest.
 */
#include "economy/magic/BoostManager.h"

#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "quests/requirements/QuestRequirementDispatcher.h"

namespace fern {

BoostManager::BoostManager() : boosts_(Tables::BOOST, "Types must match for all boosted objects!") {}

Value BoostManager::getAvailableBoosts(const Targets& objects, std::string_view actionType,
                                       std::int64_t availableActionsCount) const {
    Value available = Value::list();
    // A boost must also fit into the steps left: one with an `action_count` of 5 is offered at 5
    // steps, but not at 4.
    for (const Value& boost : boosts_.forTypeOf(objects))
        if (boost["target_action"].text() == actionType && G::player->hasEnoughResources(boost["resource_cost"]) &&
            MagicRows::aimsAt(boost, objects) && boost["action_count"].toInt() <= availableActionsCount)
            available.push(boost);
    return available;
}

Value BoostManager::getBoosts(const Targets& objects, std::string_view actionType) const {
    Value all = Value::list();
    // Only type and action count here; cost, target ids and the steps left are not looked at.
    for (const Value& boost : boosts_.forTypeOf(objects))
        if (boost["target_action"].text() == actionType) all.push(boost);
    return all;
}

void BoostManager::boostTargets(const Targets& objects, std::string_view boostId) {
    Value described = Value::list();
    for (const Ref<IInteractable>& object : objects) described.push(object->formatData());
    G::c2s->boostAction(described, boostId);
    G::questReqDispatcher->update(QuestRequirementType::USE_BOOST, boostId);
}

}  // namespace fern
