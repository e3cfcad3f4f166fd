#pragma once

#include <random>

#include "sandbox/server/Player.h"

namespace fern::sandbox {

// Makes somebody's own village out of the settled one: turned another way, with other houses, crops and ornaments, as
// grown as their level, and with work for a visitor. The same id always gets the same village.
class VillageMaker {
public:
    VillageMaker(Player& owner, const ContentFiles& content, std::int64_t now);

    void buyLand(int pieces);
    void remake();

private:
    struct Thing {
        int column, row;
        Value object;
    };

    int below(int bound) { return int(luck_() % unsigned(bound)); }
    Value oneOf(const std::vector<Value>& ids) { return ids[std::size_t(below(int(ids.size())))]; }
    std::vector<Value> idsOf(std::string_view table, bool (*fits)(const Value& row) = nullptr) const;
    Value tasteFor(const Value& id, const std::vector<Value>& choice);

    std::vector<Thing> liftMiddle();
    void turn(std::vector<Thing>& things);
    Value restyled(const Value& object);
    Value house();
    Value field(const Value& crop);
    Value tree(const Value& kind);
    void fillClearings();
    bool isClearing(int column, int row) const;

    Player& owner_;
    const ContentFiles& content_;
    const std::int64_t now_;
    const int level_;
    std::mt19937 luck_;
    Value tastes_ = Value::object();  // what stands here in place of each thing of the settled village
    std::size_t ornamentsPlaced_ = 0;
    std::vector<Value> crops_, trees_, ornaments_, stores_, workshops_;
};

}  // namespace fern::sandbox
