/*
 * Keeps one object for each piece of land in the table and passes on to it what is saved and what
 * the server reports. `initExpansions` has to fill the list first; `loadFromSaved` then gives
 * every piece its state for the village being built. The objects describe the village on screen,
 * whereas the player state describes the player's own, so the two are kept apart while the player
 * is away. Look-ups go through the list in order and return the first match.
 */
#include "characters/land/Expansions.h"

#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "gui/widgets/GUIFloatingText.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/VisitManager.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"

namespace fern {

namespace {

constexpr int freeText = 7190;

// Positions within an entry of `bought_expansions`.
enum Entry { ID, HP, MAX_HP, REFILL };

// Gives nothing for land without an entry, which callers tell by `isList`.
Value entryOf(const Value& boughtExpansions, std::string_view id) {
    for (const Value& entry : boughtExpansions.items())
        if (entry[int(ID)].text() == id) return entry;
    return {};
}

}  // namespace

Expansions::Expansions() = default;
Expansions::~Expansions() = default;

void Expansions::initExpansions() {
    all_.clear();
    const Value rows = G::cnt->getTable(Tables::EXPANSIONS);
    for (const Value& row : rows.items())
        if (row["id"].isText() && row["id"] != BASE_EXPANSION_NAME) all_.push_back(make<SingleExpansion>(row));
}

// The tutor's village has no fog.
void Expansions::loadFromSaved(const Value& boughtExpansions) {
    const bool inTutorVillage = G::visitMgr->isVisitingQuorvelVillage();
    for (const Ref<SingleExpansion>& land : all_) {
        // Land without an entry gets no `setupState`, so without this it would keep its state from
        // the village before.
        land->resetState();
        if (const Value entry = entryOf(boughtExpansions, land->id); entry.isList())
            land->setupState(entry[int(HP)].toInt(), entry[int(MAX_HP)].toInt(), entry[int(REFILL)].toInt64(),
                             inTutorVillage);
        guarded([&] { inTutorVillage ? land->hide() : land->applyState(); });
    }
}

void Expansions::destroyAllExpansions() {
    // This ends the enemies on each piece; the pieces stay in the list and keep their views.
    for (const Ref<SingleExpansion>& land : all_) land->destroy();
}

// --- What the server says

// Away from home the land on screen is not the player's, which comes with the map of the way back.
void Expansions::expansionBought(std::string_view id, const Value& data) {
    const int health = data["expansion_hp"].toInt();
    // New land starts at full health, hence the same number twice, and with 0 as the time of its
    // last change.
    ObjectUtil::listIn(G::playerState, "bought_expansions").push(Value::list({id, health, health, 0}));
    if (const auto land = getExpansion(id); land && !G::visitMgr->isAway()) land->onBought(data);
}

void Expansions::updateExpansionState(std::string_view id, const Value& data) {
    if (const auto land = getExpansion(id); land && !G::visitMgr->isAway()) land->updateState(data);
}

void Expansions::unlockExpansion(std::string_view id, const Value& tiles) {
    if (G::visitMgr->isAway())  // quests count it all the same
        return G::questReqDispatcher->update(QuestRequirementType::UNLOCK_EXPANSION, id);
    // The size check makes sure that both positions exist: an entry needs at least three items.
    if (Value entry = entryOf(G::playerState["bought_expansions"], id); entry.size() > MAX_HP) {
        entry.setAt(HP, 0);
        entry.setAt(MAX_HP, 0);
    }
    if (const auto land = getExpansion(id)) {
        // This must come before the quest update below. That update also reaches
        // `SingleExpansion::checkUnlockment`, which takes the land's view away only if the state
        // is already unlocked.
        land->onUnlocked();
        GUIFloatingText::show(G::cnt->getLockit(freeText), G::camera->wellInView(land->area.middle()),
                              {.parameters = {G::cnt->getLockit(land->data["name_text_id"])}});
    }
    for (const Value& tile : tiles.items()) G::mapBuilder->initTile({{"key", tile[0]}, {"value", tile[1]}});

    G::questReqDispatcher->update(QuestRequirementType::UNLOCK_EXPANSION, id);
    // Comes after the new state and the tiles, because land still under clouds listens for this
    // and then looks again whether it touches open ground.
    G::gameMgr->dispatchExpansionUnfogged();
    PathFinder::cleanMap();
}

// --- Looking up

bool Expansions::isUnlocked(std::string_view id) const {
    const auto land = getExpansion(id);
    return land && land->isUnlocked();
}

// Asks the player state and not the land objects, so unlike `isUnlocked` it is about the player's
// own land even during a visit.
bool Expansions::isBought(std::string_view id) const {
    return entryOf(G::playerState["bought_expansions"], id).isList();
}

std::vector<std::string> Expansions::getOwnedExpansionsIds() const {
    std::vector<std::string> ids;
    // Reads the objects, so during a visit these are the free pieces of the village on screen.
    for (const Ref<SingleExpansion>& land : all_)
        if (land->isUnlocked()) ids.push_back(land->id);
    return ids;
}

Ref<SingleExpansion> Expansions::getExpansion(std::string_view id) const {
    for (const Ref<SingleExpansion>& land : all_)
        if (land->id == id) return land;
    return {};
}

Ref<lumencore::Node> Expansions::getExpansionNode(std::string_view id) const {
    const auto land = getExpansion(id);
    return land ? land->getNode() : nullptr;
}

Ref<SingleExpansion> Expansions::getExpansionUnderTile(const Tile& tile) const {
    for (const Ref<SingleExpansion>& land : all_)
        if (land->hasTileBelongToExpansion(tile)) return land;
    return {};
}

// --- Whether they take taps

void Expansions::enableExpansion(std::string_view id) const {
    if (const auto land = getExpansion(id)) land->enable();
}

void Expansions::disableExpansion(std::string_view id) const {
    if (const auto land = getExpansion(id)) land->disable();
}

void Expansions::enableAllExpansions() const {
    for (const Ref<SingleExpansion>& land : all_) land->enable();
}

void Expansions::disableAllExpansions() const {
    for (const Ref<SingleExpansion>& land : all_) land->disable();
}

}  // namespace fern
