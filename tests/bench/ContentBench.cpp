/*
 * Compares reading the game's content from AMF3 with simdjson parsing the same content as JSON.
 * `sampleContent` makes the tables, and `runContent` writes them in both formats before any timing
 * starts. The AMF3 side also has to index the rows by id, so its share of the ratio includes
 * building the map.
 */
#include <simdjson.h>
#include <unordered_map>

#include "platform/io/Formats.h"
#include "tests/bench/Bench.h"

using namespace fern;

namespace {

constexpr int tableCount = 95;
constexpr int rowCount = 20000;

// Like the real tables: 8 to 19 fields a row, most of them numbers and repeated texts, some of them costs.
Value sampleRow(int table, int number) {
    static const char* const words[] = {"gold", "wood", "food", "heart", "wheat", "corn", "undefined", "true"};
    Value row{{"id", "object_" + std::to_string(number)},
              {"name_text_id", 1000 + number},
              {"type", words[number % 8]},
              {"price", number * 0.5}};
    // Four fields are there already, so table 0 has 8 a row and table 11 has 19.
    for (int field = 0; field < 4 + table % 12; ++field) {
        const Value amount = Value::list({words[(number + field) % 5], number % 90});
        const Value values[] = {number * field % 1000, words[(number + field) % 8], number % 3 == 0,
                                Value::list({amount})};
        row.set("field_" + std::to_string(field), values[field % 4]);
    }
    return row;
}

Value sampleContent() {
    Value tables = Value::list();
    for (int table = 0; table < tableCount; ++table) {
        Value rows = Value::list();
        // Steps by the number of tables, so that an id occurs in one table only: table 0 takes 0,
        // 95, 190, table 1 takes 1, 96, 191. Together they hold `rowCount` rows.
        for (int number = table; number < rowCount; number += tableCount) rows.push(sampleRow(table, number));
        tables.push(Value{{"id", "c_table_" + std::to_string(table)}, {"items", rows}});
    }
    return tables;
}

void runContent() {
    const Value content = sampleContent();
    const Bytes file = writeAmf3(content);
    const simdjson::padded_string json(writeJson(content));

    // Every row can be found by its id afterwards.
    std::unordered_map<std::string_view, Value> rows;
    Value tables;
    const auto read = [&] {
        // The keys are views of the rows' texts, not copies, so they go before `tables` lets go of
        // the content they came from.
        rows.clear();
        tables = readAmf3(file);
        rows.reserve(rowCount);
        for (const Value& table : tables.items())
            for (const Value& row : table["items"].items()) rows.emplace(row["id"].text(), row);
    };
    // Kept between the calls, so that its buffers are used again.
    simdjson::dom::parser parser;
    const auto parse = [&] { (void)parser.parse(json).error(); };
    Bench::report("content-ratio", Bench::ratioOf(read, parse, 5));
}

const Bench content(runContent);

}  // namespace
