/*
 * Remodels a player's village with random draws that are seeded by the player's id. Land is bought
 * around the crossing, then the middle square is lifted off the map, mirrored or swapped as a
 * whole, restyled thing by thing and put back, and the free spots are filled last. One generator
 * serves every choice, so adding, dropping or moving a single draw changes all that come after it.
 * The level, read once at the start, sets the odds.
 */
#include "sandbox/server/VillageMaker.h"

#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// The streets cross on this column and row. The square around them can be turned, and they still meet those outside.
constexpr int crossing = 15, reach = 8;
constexpr int topLevel = 30;

bool isOrnament(const Value& row) { return row["sequential_type"] == "none" && row["behaviour"][0] == "default"; }

bool isAmong(const std::vector<Value>& ids, const Value& id) { return std::ranges::count(ids, id) > 0; }

// The characters of the id are the seed, so the same id gives the same row of numbers on each run.
std::mt19937 luckOf(const std::string& id) {
    std::seed_seq seed(id.begin(), id.end());
    return std::mt19937(seed);
}

}  // namespace

// The lists are filled from the content tables, and the shuffle of the ornaments is the first use
// of the luck.
VillageMaker::VillageMaker(Player& owner, const ContentFiles& content, std::int64_t now)
    : owner_(owner), content_(content), now_(now), level_(owner.amount("level")), luck_(luckOf(owner.id)),
      crops_(idsOf(Tables::CROPS, [](const Value& row) { return row["id"] != "empty"; })),
      trees_(idsOf(Tables::FRUIT_TREE, [](const Value& row) { return row["water_steps"].toInt() > 0; })),
      ornaments_(idsOf(Tables::DECORATIONS, isOrnament)), stores_(idsOf(Tables::DISTRIBUTION_BUILDING)),
      workshops_(idsOf(Tables::CRAFTING_BUILDING, [](const Value& row) { return row["id"] != "magic_cauldron"; })) {
    std::ranges::shuffle(ornaments_, luck_);
    std::erase_if(workshops_, [&](const Value& id) {
        return content.row(Tables::OBJECT_MASK, id, "object_id")["mask"].size() != 2;  // it would not fit every place
    });
}

std::vector<Value> VillageMaker::idsOf(std::string_view table, bool (*fits)(const Value&)) const {
    std::vector<Value> ids;
    for (const Value& row : content_.rows(table))
        if (!fits || fits(row)) ids.push_back(row["id"]);
    return ids;
}

// The nearest first.
void VillageMaker::buyLand(int pieces) {
    Value bought = owner_.list("bought_expansions");
    std::vector<std::pair<int, Value>> forSale;
    for (const Value& land : content_.rows(Tables::EXPANSIONS)) {
        const Value corner = land["anchor_point"];
        // Steps along columns and rows. A corner at {20, 10} gives |23 - 15| + |13 - 15| = 10, and
        // the draw below makes that 10 to 15, so a piece may overtake another that is up to 5
        // nearer.
        const int distance = std::abs(corner[0].toInt() + 3 - crossing) + std::abs(corner[1].toInt() + 3 - crossing);
        // Land whose corner is on the map already is not for sale.
        if (!owner_.tile(corner[0].toInt(), corner[1].toInt()).isObject())
            forSale.emplace_back(distance + below(6), land["id"]);
    }
    std::ranges::stable_sort(forSale, {}, &std::pair<int, Value>::first);
    forSale.resize(std::min(forSale.size(), std::size_t(pieces)));
    for (const auto& land : forSale) {
        // An older entry for this piece goes first, so that the list names it once.
        std::erase_if(bought.edit(), [&](const Value& entry) { return entry[0] == land.second; });
        bought.push(Value::list({land.second, 0, 0, 0}));
        owner_.openLand(land.second, content_, now_);
    }
}

// Everything is lifted before anything is put back, or a turned thing could land on one that still
// waits for its move. Things that restyled() answers with nothing stay away, and the clearings are
// sought only when the rest stands.
void VillageMaker::remake() {
    std::vector<Thing> things = liftMiddle();
    turn(things);
    for (const Thing& thing : things)
        if (const Value object = restyled(thing.object); object.isObject())
            owner_.place(thing.column, thing.row, object, content_);
    fillClearings();
}

// --- The middle

std::vector<VillageMaker::Thing> VillageMaker::liftMiddle() {
    std::vector<Thing> things;
    for (int row = crossing - reach; row <= crossing + reach; ++row)
        for (int column = crossing - reach; column <= crossing + reach; ++column)
            if (const Value object = owner_.take(column, row, content_); object.isObject())
                things.push_back({column, row, object});
    return things;
}

// In one of the seven ways that differ from the player's. A building's anchor is its last column and row.
void VillageMaker::turn(std::vector<Thing>& things) {
    // Three bits: mirror the columns, mirror the rows, swap the two. 0 would change nothing, so
    // the draw gives 1 to 7.
    const int way = 1 + below(7);
    for (Thing& thing : things) {
        const int size = int(content_.row(Tables::OBJECT_MASK, thing.object["id"], "object_id")["mask"].size());
        // A thing of one tile goes from column 10 to 30 - 10 = 20. A building of two tiles with
        // its anchor at 10 covers 9 and 10; mirrored it covers 20 and 21, and its anchor is 31 -
        // 10 = 21. Without a mask the size counts as 1.
        const int mirror = 2 * crossing + std::max(size, 1) - 1;
        if (way & 1) thing.column = mirror - thing.column;
        if (way & 2) thing.row = mirror - thing.row;
        if (way & 4) std::swap(thing.column, thing.row);
    }
}

// The first draw for an id is remembered, so all fields of one crop change to the same other crop.
// Later calls with that id ignore the choice they bring.
Value VillageMaker::tasteFor(const Value& id, const std::vector<Value>& choice) {
    if (!tastes_.has(id.text())) tastes_.set(id.text(), oneOf(choice));
    return tastes_[id.text()];
}

// Nothing for what this village does without.
Value VillageMaker::restyled(const Value& object) {
    const Value type = object["type"], id = object["id"];
    if (type == "fishing_pond") return {};  // it cannot move with the rest, and the game adds what is missing
    if (type == "cropfield") return id == "empty" ? object : field(tasteFor(id, crops_));
    if (type == "fruit_tree") return tree(tasteFor(id, trees_));
    // One of 36 numbers is drawn: at level 18 half of these are gone, from level 36 on all.
    if (type == "growable") return below(topLevel + 6) < level_ ? Value() : object;
    // At level 3 a house remains in 6 of 15 cases, from level 12 on in every case.
    if (isAmong(stores_, id) || isAmong(workshops_, id)) return below(topLevel / 2) < level_ + 3 ? house() : Value();

    Value changed = object.clone();
    // Taken in turn from the shuffled list, so none comes twice before all have been used.
    if (isAmong(ornaments_, id) && id != "fountain")
        changed.set("id", ornaments_[ornamentsPlaced_++ % ornaments_.size()]);
    if (id == "path_stone" && level_ < topLevel / 2) changed.set("id", "path_dirt");
    if (id == "fence_wood") changed.set("id", tasteFor(id, {id, "hedge"}));
    return changed;
}

// --- Half of everything is ready, and the rest has just begun

Value VillageMaker::house() {
    const std::int64_t begun = below(2) == 0 ? now_ : now_ - 86400;
    // At level 15 one house in four becomes a workshop. Once the workshops have run out, only
    // stores follow, and no number is drawn for the choice.
    if (workshops_.empty() || below(topLevel * 2) >= level_) {
        const Value store{{"type", "building"}, {"id", oneOf(stores_)}};
        setState(store, "stocked", begun);
        return store;
    }
    const Value id = oneOf(workshops_), workshop{{"type", "building"}, {"id", id}};
    // Each workshop stands at most once in a village.
    std::erase(workshops_, id);
    setState(workshop, "working",
             {{"id", content_.row(Tables::CRAFTING_BUILDING, id)["recipes"][0]}, {"start_time", begun}});
    return workshop;
}

Value VillageMaker::field(const Value& crop) {
    const Value age = content_.row(Tables::CROPS, crop)[below(4) == 0 ? "sprout_time" : "grow_time"];
    // One second more than the time needed, so that the stage has just been reached: with a time
    // of 60 the crop was planted 61 seconds ago.
    return {{"type", "cropfield"}, {"id", crop}, {"state", {{"plant_time", now_ - age.toInt() - 1}}}};
}

Value VillageMaker::tree(const Value& kind) {
    const bool isGrown = below(3) > 0;
    const Value level = isGrown ? content_.row(Tables::FRUIT_TREE, kind)["water_steps"] : Value(1);
    return {{"type", "fruit_tree"},
            {"id", kind},
            {"state", {{"state", isGrown ? "grown" : ""}, {"level", level}, {"last_action_time", now_ - 86400}}}};
}

// --- What a higher level has added

// Two tiles by two, with room to walk around them.
bool VillageMaker::isClearing(int column, int row) const {
    // For column 10 this looks at columns 8 to 11, of which 9 and 10 are the place itself. Those
    // must be free; the ring around them may also hold decorations and growables, but a missing
    // tile there rules the place out.
    for (int i = column - 2; i <= column + 1; ++i)
        for (int j = row - 2; j <= row + 1; ++j) {
            const Value tile = owner_.tile(i, j), type = tile["objects"][0]["type"];
            const bool isInside = i >= column - 1 && i <= column && j >= row - 1 && j <= row;
            const bool isFree = tile.isObject() && type.isNothing() && !tile["occupied"].isTrue();
            if (!isFree && (isInside || (type != "decoration" && type != "growable"))) return false;
        }
    return true;
}

void VillageMaker::fillClearings() {
    // Level 10 gives 30 tries. A try that hits no clearing is spent as well, so a crowded village
    // gets fewer additions.
    for (int tries = 3 * level_; tries > 0; --tries) {
        const int column = crossing - reach + 1 + below(2 * reach), row = crossing - reach + 1 + below(2 * reach);
        if (!isClearing(column, row)) continue;
        const int use = below(3);
        if (use == 0) {
            owner_.place(column, row, house(), content_);
            continue;
        }
        const Value kind = oneOf(use == 1 ? crops_ : trees_);
        // The four tiles of the place, counted from its last column and row. Crops take all of
        // them, trees only the two on a diagonal, 1 and 2.
        for (int i = 0; i < 4; ++i)
            if (use == 1 || i == 1 || i == 2)
                owner_.place(column - i % 2, row - i / 2, use == 1 ? field(kind) : tree(kind), content_);
    }
}

}  // namespace fern::sandbox
