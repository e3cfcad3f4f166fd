/*
 * Keeps the player's holdings in memory, one list per inventory table, and turns gifts, purchases
 * and map objects into records that these lists can take. All putting in ends in moveToStash,
 * which raises a matching holding or appends a new one. Taking out finds the holding and lowers
 * its count; at zero the holding itself calls back into forget. A holding is told apart by its
 * table, specific type and id together.
 */
#include "economy/Stash.h"

#include "core/content/Content.h"
#include "core/content/KindNames.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUIFloatingText.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

constexpr int movedToStashText = 102;

Value recordOf(std::string_view category, const Value& specificType, const Value& id) {
    return {{"basic_stash_type", category}, {"specific_type", specificType}, {"id", id}};
}

// Of what can be placed on the map; nothing for the rest.
Value recordOfPiece(std::string_view table, const Value& id) {
    // A building is filed under the `building_type` of its content row, anything else under the
    // name of its content table.
    const KindNames kind = KindNames::ofGift(table);
    if (kind.type.empty()) return {};
    return recordOf(kind.inventory, table == Tables::BUILDINGS ? G::cnt->getData(table, id)["building_type"] : table,
                    id);
}

}  // namespace

// Adds to whatever is held already, so loading a second time without clear() would double the
// counts.
void Stash::loadStash() {
    for (const Value& entry : G::playerState["stash"].items()) moveToStash(entry["key"], entry["value"].toInt());
}

// --- Putting in

void Stash::moveToStash(const Value& stashData, int count) {
    // A matching holding takes the count before its sign is looked at, so a negative one lowers
    // it. addToCount dispatches `changed` itself. A new holding needs a positive count.
    if (const Ref<StashedObject> holding = checkIfSameTypeIsAlreadyStashed(stashData))
        return holding->addToCount(count);
    if (count <= 0) return;
    tables_[stashData["basic_stash_type"].toText()].push_back(make<StashedObject>(stashData, count));
    changed.dispatch();
}

// The object gives just the position for the text; taking it off the map is left to the caller.
void Stash::moveWorldObjectToStash(WorldObject& object, const Value& stashData) {
    moveToStash(stashData);
    GUIFloatingText::show(G::cnt->getLockit(movedToStashText), object.getCurrentPosition());
}

void Stash::addToStashGifts(std::string_view itemId, std::string_view specificType) {
    moveToStash(recordOf(Tables::STASH_GIFTS, specificType, itemId));
}

void Stash::stashEnergyGift(const Value& transaction) {
    moveToStash(recordOf(Tables::STASH_ENERGY, Tables::ENERGY, transaction["param"]));
}

// Makes two entries for a piece that can be placed: a gift record, and the piece itself. The
// gift's specific type is the building type for buildings, else the inventory table of the piece.
// Other tables leave just the gift record.
void Stash::stashWorldObjectGift(const Value& transaction) {
    const std::string_view table = transaction["table"].text();
    const Value record = recordOfPiece(table, transaction["param"]);
    addToStashGifts(transaction["param"].toText(),
                    record[table == Tables::BUILDINGS ? "specific_type" : "basic_stash_type"].text());
    if (record.isObject()) moveToStash(record);
}

void Stash::stashOfflineBuy(const Value& packet) {
    const Value record = recordOfPiece(packet["item_table"].text(), packet["item_id"]);
    if (record.isObject()) moveToStash(record);
}

// --- Taking out

void Stash::removeFrom(std::string_view itemId, int value, std::string_view basicStashType,
                       std::string_view specificType) {
    if (const Ref<StashedObject> holding = find(basicStashType, specificType, itemId)) holding->addToCount(value);
}

// The local reference keeps the holding readable after addToCount has removed it from the stash,
// so that the final 0 can still be returned.
int Stash::removeFromStashGifts(std::string_view itemId, int value, std::string_view specificType,
                                std::string_view source) {
    const Ref<StashedObject> holding = find(Tables::STASH_GIFTS, specificType, itemId);
    if (!holding) return 0;
    holding->addToCount(value, source);
    return holding->count;
}

// Compares by identity, not by content. The table's key stays, with a list that may now be empty.
void Stash::forget(const StashedObject& holding) {
    std::erase_if(tables_[holding.basicStashType],
                  [&](const Ref<StashedObject>& held) { return held.get() == &holding; });
}

// --- Looking

Ref<StashedObject> Stash::find(std::string_view category, std::string_view specificType, std::string_view id) const {
    for (const Ref<StashedObject>& holding : getStashedObjectsListByType(category))
        if (holding->objectId == id && holding->specificType == specificType) return holding;
    return nullptr;
}

Ref<StashedObject> Stash::checkIfSameTypeIsAlreadyStashed(const Value& stashData) const {
    return find(stashData["basic_stash_type"].text(), stashData["specific_type"].text(), stashData["id"].toText());
}

// Looks up without creating an entry. The result is the live list: using up a holding while
// walking through it would break the walk.
const Stash::Holdings& Stash::getStashedObjectsListByType(std::string_view category) const {
    static const Holdings none;
    const auto table = tables_.find(category);
    return table == tables_.end() ? none : table->second;
}

// Resources are asked of the player, since they have no holdings here. Elsewhere the specific type
// is not compared: the earliest holding with this id answers, and counts are not summed.
int Stash::getInStashCount(std::string_view category, std::string_view id) const {
    if (category == Tables::STASH_RESOURCES) return G::player->getCharacteristic(id);
    for (const Ref<StashedObject>& holding : getStashedObjectsListByType(category))
        if (holding->objectId == id) return holding->count;
    return 0;
}

std::string Stash::getAnyInStash(std::string_view category, const Value& ids) const {
    for (const Value& id : ids.items())
        if (isInStash(category, id.toText())) return id.toText();
    return {};
}

}  // namespace fern
