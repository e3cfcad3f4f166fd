/*
 * Turns a village drawn in characters into rows for the tiles and for the ages of plants, and
 * checks the drawing on the way. Each mark is looked up in the legend, and a building also claims
 * the "+" tiles that its footprint covers. Only when the whole map has been read can the unclaimed
 * "+" be found. This happens twice, for the village and for the same map with the clearing laid
 * over it.
 */
#include "sandbox/packer/content/VillageMap.h"

#include <set>

#include "platform/base/Errors.h"
#include "sandbox/packer/village/Shore.h"

namespace fern::packer {

namespace {

// A building has its own mark only on its anchor; "+" marks the other tiles that it covers.
constexpr char freeTile = '.', coveredTile = '+';

using Tile = std::pair<int, int>;  // column, row

// Good for one read: covered_, tiles_ and ages_ only grow.
class VillageMap {
public:
    VillageMap(const Value& legend, const Value& rows, const Value& water, const Value& masks)
        : legend_(legend), rows_(rows), masks_(masks), water_(waterTiles(water)) {}

    Value read(const std::string& name) {
        for (int row = 0; row < int(rows_.size()); ++row)
            for (int column = 0; column < int(rows_[row].text().size()); ++column) readTile(column, row);
        checkCoveredTiles();
        return Value::list(
            {Value{{"id", name}, {"value", tiles_}}, Value{{"id", name + "_parameters"}, {"value", ages_}}});
    }

private:
    void readTile(int column, int row) {
        const char mark = markAt(column, row);
        const Value key = Value::list({column, row});
        Value objects = Value::list();
        if (mark != freeTile && mark != coveredTile) {
            // An entry is a list of type, id and an object with extras such as "age" or "level".
            const Value& entry = legend_[std::string_view(&mark, 1)];
            if (!entry.isList()) fail(column, row, "has no entry in the legend");
            if (water_.contains({column, row})) fail(column, row, "lies in the water");
            objects.push({{"type", entry[0]}, {"id", entry[1]}, {"state", stateOf(entry)}});
            if (entry[0] == "building") coverBase(entry[1], column, row);
            if (const Value& age = entry[2]["age"]; age.isNumber()) ages_.push(Value::list({key, age}));
        }
        // Tiles in the water and tiles under a building count as occupied too, though their list
        // of objects is empty.
        const bool isOccupied = mark != freeTile || water_.contains({column, row});
        tiles_.push({{"key", key}, {"value", {{"occupied", isOccupied}, {"objects", objects}}}});
    }

    static Value stateOf(const Value& entry) {
        const std::string_view type = entry[0].text();
        if (type == "building") return {{"state_id", "idle"}, {"data", Value::list()}};
        if (type == "inactive_dog") return "cage";
        // A field whose id is "empty" has the planting time -1, one with a crop 0.
        if (type == "cropfield") return {{"plant_time", entry[1] == "empty" ? -1 : 0}};
        if (type == "growable") return {{"chopped", 0}, {"last_modified", 0}};
        if (type == "fruit_tree") return {{"state", ""}, {"level", entry[2]["level"].toInt()}, {"last_action_time", 0}};
        return Value::object();
    }

    void coverBase(const Value& building, int column, int row) {
        for (const Value& footprint : masks_.items())
            if (footprint["object_id"] == building) return coverMask(footprint["mask"], column, row);
        fail(column, row, "has a building without a footprint");
    }

    void coverMask(const Value& mask, int column, int row) {
        const Tile anchor = anchorOf(mask);
        for (int i = 0; i < int(mask.size()); ++i)
            for (int j = 0; j < int(mask[i].size()); ++j) {
                // The first index of a mask runs along columns, the second along rows. With the
                // anchor at [1, 1] and the building in column 10, row 5, the cell [0, 1] falls on
                // column 9, row 5.
                const Tile tile{column + i - anchor.first, row + j - anchor.second};
                // Cells with 1 need a "+" that no building has claimed yet, so footprints cannot
                // overlap. The anchor is a 2 and is passed over, as the building's own mark stands
                // there.
                if (mask[i][j] == 1 &&
                    (markAt(tile.first, tile.second) != coveredTile || !covered_.insert(tile).second))
                    fail(tile.first, tile.second, "belongs to a building and needs a \"+\" of its own");
            }
    }

    static Tile anchorOf(const Value& mask) {
        for (int i = 0; i < int(mask.size()); ++i)
            for (int j = 0; j < int(mask[i].size()); ++j)
                if (mask[i][j] == 2) return {i, j};
        throw Error("A footprint has no anchor.");
    }

    // The reverse of coverMask, which needs covered_ to be complete.
    void checkCoveredTiles() const {
        for (int row = 0; row < int(rows_.size()); ++row)
            for (int column = 0; column < int(rows_[row].text().size()); ++column)
                if (markAt(column, row) == coveredTile && !covered_.contains({column, row}))
                    fail(column, row, "has a \"+\", but no building reaches it");
    }

    // Beyond either end of a line the land counts as free, so a footprint that sticks out there
    // fails for want of a "+".
    char markAt(int column, int row) const {
        const std::string_view line = rows_[row].text();
        return column >= 0 && column < int(line.size()) ? line[std::size_t(column)] : freeTile;
    }

    [[noreturn]] static void fail(int column, int row, const std::string& what) {
        throw Error("The tile in column " + std::to_string(column) + ", row " + std::to_string(row) + " " + what + ".");
    }

    const Value legend_, rows_, masks_;
    const std::set<Tile> water_;
    std::set<Tile> covered_;
    Value tiles_ = Value::list();
    Value ages_ = Value::list();
};

// The same valley before anybody has lived there.
Value rowsWithClearing(const Value& map) {
    // The changes go into a clone, so the map's own rows stay as they were drawn.
    Value rows = map["rows"].clone();
    std::size_t row = map["clearing_at"][1].toUnsigned();
    for (const Value& line : map["clearing"].items()) {
        // Swaps as many characters as the new line has. With clearing_at [4, 2] and "...",
        // characters 4 to 6 of row 2 are replaced, and the next line goes to row 3.
        rows.setAt(row,
                   rows[row].toText().replace(map["clearing_at"][0].toUnsigned(), line.text().size(), line.text()));
        ++row;
    }
    return rows;
}

}  // namespace

Value readVillageMap(const Value& map, const Value& water, const Value& objectMasks) {
    Value rows = VillageMap(map["legend"], map["rows"], water, objectMasks).read("start_village");
    const Value clearing = VillageMap(map["legend"], rowsWithClearing(map), water, objectMasks).read("start_clearing");
    for (const Value& row : clearing.items()) rows.push(row);
    return rows;
}

}  // namespace fern::packer
