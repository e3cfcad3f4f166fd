#include "sandbox/server/features/Visits.h"

#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view since = "last_energy_replenish_time";

// The game reads that of neighbours and of the tutor from its state. Nobody else may stand in that list.
Value entryOf(Player& player, const Value& hostId) {
    Value list = player.list("neighbours_info");
    if (hostId != tutorId && findRow(list, "id", hostId).isNothing()) list = player.notes("help_energy");
    if (findRow(list, "id", hostId).isNothing()) list.push({{"id", hostId}, {"hired_in_buildings", Value::list()}});
    return findRow(list, "id", hostId);
}

int secondsToRefill(const Request& request, const Value& entry) {
    const int timeout = request.content.parameter("pez_regeneration_timeout").toInt();
    return Value(entry[since].toInt64() + timeout - request.now).toInt();
}

}  // namespace

Value helpEnergyFor(Request& request, const Value& hostId) {
    Value entry = entryOf(request.player, hostId);
    const int most = request.content.parameter("maximum_pez").toInt();
    if (entry["energy"].toInt() >= most || secondsToRefill(request, entry) <= 0) {
        entry.set("energy", most);
        entry.set(since, request.now);
    }
    return entry;
}

void spendHelpEnergy(Request& request, const Value& hostId) {
    Value entry = helpEnergyFor(request, hostId);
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

void renewVisits(Request& request) {
    constexpr std::int64_t day = 86400;
    for (Value visit : request.player.list("visited_friends").items())
        visit.setAt(1, std::min(visit[1].toInt64(), request.now - day - 1));
}

void renewHelp(Request& request) {
    for (const Value& hosts : {request.player.list("neighbours_info"), request.player.notes("help_energy")})
        for (Value host : hosts.items()) {
            host.set("energy", request.content.parameter("maximum_pez"));
            host.set(since, request.now);
        }
}

}  // namespace fern::sandbox
