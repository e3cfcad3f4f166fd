/*
 * Makes the players whom nobody plays and keeps the list of neighbours. A person is a fresh player
 * whose state is overwritten from the table "people", with a village built to match by
 * `VillageMaker`. The tutor is made the same way, without a row of that table. `addNeighbour`
 * gives a new neighbour a place, preferring an open slot that has never been used, then one that
 * was vacated, then none.
 */
#include "sandbox/server/features/People.h"

#include <algorithm>

#include "sandbox/server/features/Visits.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/VillageMaker.h"

namespace fern::sandbox {

namespace {

constexpr int helpEnergy = 5;
// One piece of land for every six full levels: level 20 owns three.
constexpr int levelsForLand = 6;

// A slot bought with premium is open whatever its lock asks. Otherwise all requirements must be
// met, and a slot without any is open. What is not a level is taken to be a completed quest.
bool isOpen(const Player& player, const Value& slot, const ContentFiles& content) {
    const Value lock = content.row(Tables::LOCKS, slot["id"], "object_id");
    const auto isMet = [&](const Value& need) {
        if (need["type"] == "level") return player.amount("level") >= need["param"].toInt();
        return holds(player.list("completed_quests"), need["param"]);
    };
    return holds(player.list("premium_unlocks"), slot["id"]) ||
           std::ranges::all_of(lock["unlock_requirements"].items(), isMet);
}

// The row of an open slot that has never been taken; nothing when there is none.
Value freshSlot(const Player& player, const ContentFiles& content) {
    for (const Value& slot : content.rows(Tables::FRIEND_SLOTS))
        if (findRow(player.list("neighbours_info"), "occupied_slot", slot["id"]).isNothing() &&
            isOpen(player, slot, content))
            return slot;
    return {};
}

}  // namespace

// The level tells a person with a village from a row that has none.
bool isVillagePerson(const std::string& id, const ContentFiles& content) {
    return content.row("people", id).has("level");
}

bool isPlayedByNobody(const std::string& id, const ContentFiles& content) {
    return isVillagePerson(id, content) && !content.row("people", id)["account"].isTrue();
}

// Starts from what every new player has, so whatever the row does not name keeps its starting
// value. The experience is exactly what the level needs, without progress towards the next.
Player makePerson(const std::string& id, const ContentFiles& content, std::int64_t now) {
    const Value row = content.row("people", id);
    const int level = row["level"].toInt();
    Player person = Player::fresh(id, content, now);
    for (const char* name : {"nick", "village_name"}) person.state().set(name, row[name]);
    person.state().set("neighbours_info", Value::list());
    person.setAmount("level", level);
    person.setAmount("xp", content.row(Tables::LEVEL, level)["xp_needed"].toInt());
    person.setAmount("xp_for_next_level", content.row(Tables::LEVEL, level + 1)["xp_needed"].toInt());
    person.setAmount("premium", 3 * level);
    person.record.set("code", row["invite_code"]);
    person.record.set("device_name", row["device_name"]);
    // "away" is counted back from now, so the person appears to have last played that many seconds
    // ago.
    person.record.set("last_action_time", now - row["away"].toInt64());
    // Without these the inbox starts empty.
    person.record.erase("first_letters");

    VillageMaker maker(person, content, now);
    maker.buyLand(level / levelsForLand);
    maker.remake();
    return person;
}

Player makeTutor(const ContentFiles& content, std::int64_t now) {
    Player tutor = Player::fresh(std::string(tutorId), content, now);
    VillageMaker maker(tutor, content, now);
    maker.buyLand(int(content.rows(Tables::EXPANSIONS).size()));
    maker.remake();
    return tutor;
}

void addNeighbour(Player& player, const std::string& id, const ContentFiles& content) {
    Value neighbours = player.list("neighbours_info");
    if (findRow(neighbours, "id", id).isObject()) return;

    const Value slot = freshSlot(player, content);
    Value freed = findRow(neighbours, "id", "empty_slot");
    // The vacated entry is renamed in place and so keeps its slot, its energy and its list of
    // hired work.
    if (slot.isNothing() && freed.isObject()) return freed.set("id", id);
    Value neighbour{{"id", id}, {"energy", helpEnergy}, {"hired_in_buildings", Value::list()}};
    // Without a slot the neighbour is still added, and `freshSlot` then sees no slot taken by this
    // entry.
    if (slot.isObject()) neighbour.set("occupied_slot", slot["id"]);
    neighbours.push(neighbour);
}

}  // namespace fern::sandbox
