/*
 * Finds the state changes that fit a group of objects and carries one out. A change fits when the
 * ids and the present states of all the objects match its row; what the player can pay is a
 * separate question, put by `canShow()`. Carrying one out goes from the test through the charge to
 * the objects, and then to the server and the quests.
 */
#include "economy/magic/StateChangeManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/Player.h"
#include "gui/widgets/GUIFloatingText.h"
#include "link/ClientToServer.h"
#include "media/SoundEffectManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/effects/WandNova.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

MagicRows::Targets asTargets(const StateChangeManager::Objects& objects) { return {objects.begin(), objects.end()}; }

Value changeOf(const RowId& id) { return G::cnt->getData(Tables::STATE_CHANGE, id, {"target_state"}); }

Value findDefaultChange(WorldObject& object) {
    const Value preferences = G::cnt->getParameter("wand_mode_default_changes");
    // Each entry is a pair of a type and a list of change ids in order of preference; the first id
    // that fits the object wins. Only the first entry for the type is read.
    for (const Value& entry : preferences.items()) {
        if (entry[0] != object.getType()) continue;
        for (const Value& id : entry[1].items())
            if (const Value change = changeOf(id); StateChangeManager::isStateChangeApplicable(change, {&object}))
                return change;
        break;
    }
    return {};
}

void apply(const Value& change, WorldObject& object) {
    const Ref<DFA> dfa = object.dfa;
    const int offset = change["target_time_offset"].toInt();
    // The state comes before the time, so the offset runs in the new state. A row without a target
    // state only moves the object forward in time.
    if (!change["target_state"].isMissing()) dfa->changeState(change["target_state"].text());
    dfa->advance(offset);
    const Point place = object.getPosition();
    if (offset > 0) GUIFloatingText::show("+" + LockitUtil::getFormattedTimeText(offset), place);
    guarded([&] { Burst::show<WandNova>(place); });  // the change is paid, and the server must hear of it
}

}  // namespace

StateChangeManager::StateChangeManager()
    : changes_(Tables::STATE_CHANGE, "Types must match for all objects changing state!") {}

Value StateChangeManager::getAvailableStateChanges(const Objects& objects) const {
    Value available = Value::list();
    for (const Value& change : changes_.forTypeOf(asTargets(objects)))
        if (isStateChangeApplicable(change, objects) && canShow(change)) available.push(change);
    return available;
}

std::string StateChangeManager::getDefaultStateChange(WorldObject& object) {
    if (!object.dfa) return "";
    // The key holds the type, id and state on which the choice depends, so a found row stays right
    // for it. If nothing fits, the new entry stays empty and the search is repeated at the next
    // call.
    Value& change = defaults_[{object.getType(), object.getId(), object.dfa->getCurrentState()}];
    if (change.isNothing()) change = findDefaultChange(object);
    // The cost is tested on each call and not stored, because the player's resources change while
    // the key stays the same.
    return change.isObject() && canShow(change) ? change["id"].toText() : "";
}

bool StateChangeManager::canShow(const Value& stateChange) {
    // The flag only lets the row be shown; `changeTargetsState()` still charges its cost.
    return stateChange["ignore_cost_in_tests"].isSet() || G::player->hasEnoughResources(stateChange["resource_cost"]);
}

bool StateChangeManager::isStateChangeApplicable(const Value& stateChange, const Objects& objects) {
    const Value& states = stateChange["initial_states"];
    return MagicRows::aimsAt(stateChange, asTargets(objects)) &&
           std::ranges::all_of(objects, [&](const Ref<WorldObject>& object) {
               // An object without a `dfa` rules the change out for the whole group. An empty list
               // of states accepts any state.
               return object->dfa &&
                      (states.size() == 0 || ArrayUtil::contains(states, object->dfa->getCurrentState()));
           });
}

void StateChangeManager::changeTargetsState(const Objects& objects, std::string_view stateChangeId) {
    // The id is needed again after the charge and the changes, so it must not depend on text that
    // the caller may lose meanwhile.
    const std::string id(stateChangeId);
    const Value change = changeOf(id);
    if (objects.empty() || !isStateChangeApplicable(change, objects)) return;  // its wait may have just ended
    const WorldObject& first = *objects.front();
    if (!G::player->checkAndCharge(change["resource_cost"], {}, first.getOrboSpeedUpStat(), first.getOrboSpeedUpId()))
        return;

    G::sndEffectMgr->playEffect("magic_wand");
    Value uids = Value::list();
    // Walks over a copy, since a change of state may alter the list that the caller passed by
    // reference.
    for (const Ref<WorldObject>& object : Objects(objects)) {
        uids.push(object->getUId());
        apply(change, *object);
    }
    G::c2s->stateChangeAction(uids, id);
    G::questReqDispatcher->update(QuestRequirementType::USE_STATE_CHANGE, id);
}

}  // namespace fern
