/*
 * Gives crops and trees their common path from a tap to a new state. performAction sorts taps by
 * the mode of the game and passes the remaining ones to onTapped; when queued work is done, the
 * component calls onActionCompleted, and a change of the machine's state leads to onStateEntered.
 */
#include "buildings/plants/Plant.h"

#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "world/GameState.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int animationRepeats = 4;

}  // namespace

// The table name is kept as a view, so its text must outlive the plant.
Plant::Plant(std::string_view table, const std::string& contentId) : table_(table) {
    id = contentId;
    data = G::cnt->getData(table, id);
}

void Plant::created() {
    WorldObject::created();
    actionComponent =
        make<WorldObjectActionComponent>(*this, make<ActionDataObject>(HeroState::CROP, animationRepeats, ""));
    actionComponent->commandCompleted.add(bind(this, &Plant::onActionCompleted));
    setupIndicator();
}

void Plant::setMachine(const Ref<DFA>& machine) {
    dfa = machine;
    dfa->stateChanged.add(bind(this, &Plant::stateChanged));
    dfa->stateChanged.add(bind(this, &Plant::onStateEntered));
}

void Plant::performAction(const Value& boostData) {
    const GameState& mode = *G::stateMgr;
    if (mode.isInMoveMode()) return startMovePlaced();
    if (mode.isInStashMode()) return stash();
    if (mode.isInBuildMode() || mode.isInPlaceFromStashMode()) return;
    playTapAnimation();
    onTapped(boostData);
}

Value Plant::createStashDataObject() const { return stashRecord(Tables::STASH_PLANTS, table_); }

}  // namespace fern
