/*
 * Builds rankings of players and runs the trophy contest that is decided by one. A `Ranking` is
 * made afresh for each request from the world's players, the people of the table and invented
 * rivals, then sorted and given places. Defeats are counted in "event_statistic" and turned into
 * points by the enemies' trophy value. `settleContest` closes a contest that is over, when it is
 * next called: it ranks the player, stores the prize, clears the defeats and sets the next end.
 */
#include "sandbox/server/features/Rankings.h"

#include <algorithm>

#include "sandbox/server/features/People.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr int defeats = 4;  // the element of "event_statistic" that counts them: [[enemy, how many], ...]

int placeOf(const Value& row) { return row["ranking_place"].toInt(); }

// Three defeats of an enemy worth 20 give 60 points.
int trophyPoints(const Player& player, const ContentFiles& content) {
    int points = 0;
    for (const Value& pair : player.list("event_statistic")[defeats].items())
        points += pair[1].toInt() * content.row(Tables::ENEMY, pair[0])["trophy_points"].toInt();
    return points;
}

// Both ends of a range belong to it, and the first row that fits wins. The reward is copied
// because `settleContest` adds older prizes to it, which must not change the content.
Value prizeFor(int place, const ContentFiles& content) {
    for (const Value& row : content.rows(Tables::RANKING_REWARDS))
        if (place >= row["start_place"].toInt() && place <= row["end_place"].toInt()) return row["reward"].clone();
    return Value::list();
}

}  // namespace

Ranking::Ranking(Request& request, Kind kind) {
    const ContentFiles& content = request.content;
    const int step = content.parameter("ranking_rivals")[1][int(kind)].toInt();
    for (const std::string& id : request.world.playerIds()) {
        // The asking player is added after the loop from the request's own record, and must not
        // appear twice.
        if (id == request.player.id) continue;
        if (!isVillagePerson(id, content)) {
            addPlayer(request.world.player(id), content, kind);
            continue;
        }
        const Value person = content.row("people", id);
        const int level = person["level"].toInt();
        // Points grow with the square of the level, in whole numbers: level 5 gives 25 / 4 = 6
        // steps.
        add(id, person["nick"], level, level * level / 4 * step);
    }
    addPlayer(request.player, content, kind);
    addRivals(content, kind, step);

    // The sort is stable, so among equal points the order of adding remains, with the rivals last.
    std::ranges::stable_sort(rows_, std::greater(), [](const Value& row) { return row["calculated_points"].toInt(); });
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        // Equal points share a place and the next place is skipped: 90, 90 and 80 points give
        // places 1, 1 and 3.
        const bool isTied = i > 0 && rows_[i]["calculated_points"] == rows_[i - 1]["calculated_points"];
        rows_[i].set("ranking_place", isTied ? placeOf(rows_[i - 1]) : int(i) + 1);
    }
}

// Nobody without points is ranked. The uncounted points change only the "ranking_point" of the
// row, never its place.
void Ranking::add(std::string_view id, const Value& nick, int level, int points, int uncounted) {
    if (points <= 0) return;
    rows_.push_back({{"player_id", id},
                     {"nick", nick},
                     {"level", level},
                     {"calculated_points", points},
                     {"ranking_point", points + uncounted}});
}

void Ranking::addPlayer(const Player& player, const ContentFiles& content, Kind kind) {
    add(player.id, player.state()["nick"], player.amount("level"),
        kind == trophies ? trophyPoints(player, content) : player.record["harbour_points"].toInt());
}

// They are the same at every request. Their points are multiples of one step, which makes the ties.
void Ranking::addRivals(const ContentFiles& content, Kind kind, int step) {
    const int count = content.parameter("ranking_rivals")[0].toInt();
    const Value names = content.parameter("ranking_rival_names");
    // Without names there are no rivals, which also keeps the remainder below from dividing by
    // zero.
    for (int i = 0; i < count && names.size() > 0; ++i) {
        // A fixed number from 0 to 10 that looks random. For count 20 and kind 0, rival 1 has (31
        // + 17) % 11 = 4, which gives (20 - 1 + 4) / 2 + 1 = 12 steps, level 2 + 19 + 4 = 25, and
        // 2 steps uncounted.
        const int quirk = (i * i * 31 + i * 17 + kind * 5) % 11;
        const int steps = (count - i + quirk) / 2 + 1;
        const std::string name = names[std::size_t(i + kind * 9) % names.size()].toText();
        add("FH-DE-rival" + std::to_string(i), name + " " + char('A' + i * 7 % 23) + ".",
            2 + (count - i) * 20 / count + quirk, steps * step, quirk % 4 == 0 ? (quirk - 2) * step : 0);
    }
}

// One who is not ranked gets a row of zeros with place 0, so callers need no check for a missing
// row.
Value Ranking::rowOf(const Value& playerId) const {
    for (const Value& row : rows_)
        if (row["player_id"] == playerId) return row;
    return {{"player_id", playerId}, {"calculated_points", 0}, {"ranking_point", 0}, {"ranking_place", 0}};
}

// The limits are places, not numbers of rows, so with ties a page can hold more rows than it spans
// places.
Value Ranking::page(int startPlace, int endPlace) const {
    Value found = Value::list();
    for (const Value& row : rows_)
        if (placeOf(row) >= startPlace && placeOf(row) <= endPlace) found.push(row);
    // The game takes one off the last place.
    return {{"ranking", found}, {"last_place", rows_.empty() ? 1 : placeOf(rows_.back()) + 1}};
}

void countTrophy(Request& request, const Value& enemyType) {
    // Must come first: if a contest is over, this clears its defeats, and the new one then counts
    // for the next contest. The list is fetched afterwards because settling replaces it.
    settleContest(request);
    Value pairs = request.player.list("event_statistic")[defeats];
    for (Value pair : pairs.items())
        if (pair[0] == enemyType) return pair.setAt(1, pair[1].toInt() + 1);
    pairs.push(Value::list({enemyType, 1}));
}

Value settleContest(Request& request) {
    Player& player = request.player;
    const Value times = request.content.parameter("ranking_contest");
    // At least 1, as the next end is found by dividing by it.
    const std::int64_t length = std::max<std::int64_t>(1, times[0].toInt64());
    if (!player.record.has("contest")) player.record.set("contest", {{"end", request.now + length}, {"best", 0}});

    Value contest = player.record["contest"];
    const std::int64_t end = contest["end"].toInt64();
    // A contest is settled only when some more time has passed after its end. Until then its
    // defeats stay.
    if (times.isNothing() || request.now < end + times[1].toInt64()) return contest;

    // Ranked before the defeats are cleared, since the points come from them.
    const Value row = Ranking(request, Ranking::trophies).rowOf(player.id);
    Value statistic = player.list("event_statistic");
    if (Value prize = prizeFor(placeOf(row), request.content); prize.size() > 0) {
        // A prize that has not been claimed is joined to the new one, while the place shown is the
        // new one. Without a new prize the old entry stays as it is.
        for (const Value& unclaimed : statistic[owedReward][0].items()) prize.push(unclaimed);
        statistic.setAt(owedReward, Value::list({prize, placeOf(row)}));
    }
    statistic.setAt(defeats, Value::list());
    contest.set("best", std::max(contest["best"].toInt(), row["ranking_point"].toInt()));
    // Skips contests that nobody settled and keeps the rhythm: with an end at 1000, a length of
    // 100 and now at 1250, the next end is 1300. It lies after now even when now falls exactly on
    // an end.
    contest.set("end", end + ((request.now - end) / length + 1) * length);
    return contest;
}

}  // namespace fern::sandbox
