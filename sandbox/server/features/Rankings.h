#pragma once

#include "sandbox/server/Request.h"

// Two rankings: the contest of the trophy tree, and the harbour's. Made-up rivals fill both, many of them tied.
namespace fern::sandbox {

class Ranking {
public:
    enum Kind { trophies, harbour };
    Ranking(Request& request, Kind kind);

    // Rows are {player_id, nick, level, ranking_point, calculated_points, ranking_place}, the best first.
    const std::vector<Value>& rows() const { return rows_; }
    Value rowOf(const Value& playerId) const;        // with place 0 for who has no points
    Value page(int startPlace, int endPlace) const;  // empty within a long tie

private:
    void add(std::string_view id, const Value& nick, int level, int points, int uncounted = 0);
    void addPlayer(const Player& player, const ContentFiles& content, Kind kind);
    void addRivals(const ContentFiles& content, Kind kind, int step);

    std::vector<Value> rows_;
};

// --- The contest. Each player's runs from their first day on, and the next one follows at once.

constexpr int owedReward = 5;  // the element of "event_statistic" with a prize that waits: [rewards, place], or []

void countTrophy(Request& request, const Value& enemyType);
// Once its time is up and the points are counted, the prize is owed and the next contest begins. Gives the running
// one's {end, best}.
Value settleContest(Request& request);

}  // namespace fern::sandbox
