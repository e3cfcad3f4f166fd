/*
 * Keeps the energy a visitor has for helping, with one entry for each host's village. No timer
 * refills it: helpEnergyFor brings an entry up to date when it is read, and both spending and
 * sending go through that function. Changes are made on the entry itself, which belongs to the
 * player's saved data.
 */
#include "sandbox/server/features/Visits.h"

#include "platform/base/Numbers.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view since = "last_energy_replenish_time";

// The game reads that of neighbours and of the tutor from its state. Nobody else may stand in that list.
Value entryOf(Player& player, const Value& hostId) {
    Value list = player.list("neighbours_info");
    // Strangers get their row in the player's notes instead, where it is added on the first visit.
    if (hostId != tutorId && findRow(list, "id", hostId).isNothing()) list = player.notes("help_energy");
    if (findRow(list, "id", hostId).isNothing()) list.push({{"id", hostId}, {"hired_in_buildings", Value::list()}});
    return findRow(list, "id", hostId);
}

int secondsToRefill(const Request& request, const Value& entry) {
    const int timeout = request.content.parameter("pez_regeneration_timeout").toInt();
    return cutToInt(entry[since].toInt64() + timeout - request.now);
}

}  // namespace

Value helpEnergyFor(Request& request, const Value& hostId) {
    Value entry = entryOf(request.player, hostId);
    const int most = request.content.parameter("maximum_pez").toInt();
    // A full entry has its time moved to now at each call, so the wait runs from about when the
    // first point is spent. With points missing the time stays put until the timeout is over.
    if (entry["energy"].toInt() >= most || secondsToRefill(request, entry) <= 0) {
        entry.set("energy", most);
        entry.set(since, request.now);
    }
    return entry;
}

void spendHelpEnergy(Request& request, const Value& hostId) {
    Value entry = helpEnergyFor(request, hostId);
    // With nothing left the visit's step is not counted for the friend either.
    if (entry["energy"].toInt() <= 0) return;
    entry.set("energy", entry["energy"].toInt() - 1);
    request.countForFriend("spend_resource", "energy");
}

void sendHelpEnergy(Request& request, const Value& hostId) {
    const Value entry = helpEnergyFor(request, hostId);
    request.say("set_energy_info", {{"energy", entry["energy"]},
                                    {"max_energy", request.content.parameter("maximum_pez")},
                                    {"replenish_time_left", secondsToRefill(request, entry)}});
}

}  // namespace fern::sandbox
