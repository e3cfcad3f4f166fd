/*
 * Queues first requests in the player's record and replays those of one act, in the order noted,
 * when its second request comes.
 */
#include "sandbox/server/features/HalfActs.h"

#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {
constexpr std::string_view halfActs = "half_acts";  // {act, data, asked_at}
}

void noteFirst(Request& first, std::string_view act) {
    first.player.notes(halfActs).push({{"act", act}, {"data", first.data}, {"asked_at", first.askedAt}});
}

void bookFirst(Request& second, std::string_view act, void (*book)(Request& first)) {
    Value waiting = second.player.notes(halfActs);
    for (std::size_t i = 0; i < waiting.size();) {
        const Value note = waiting[i], data = note["data"];
        if (note["act"] != act) {
            ++i;
            continue;
        }
        // The next note moves into this slot, so i stays.
        waiting.eraseAt(i);
        // The replayed request keeps the time at which it was asked, but runs with the `now` of
        // the second, and its lines join that answer.
        Request first{second.world, second.player, second.content, data, second.now, note["asked_at"].toInt64()};
        book(first);
        second.lines += first.lines;
    }
}

bool isHalfDone(const Player& player, std::string_view act) {
    return !findRow(player.record[halfActs], "act", act).isNothing();
}

void forgetHalfActs(Player& player) { player.record.erase(halfActs); }

}  // namespace fern::sandbox
