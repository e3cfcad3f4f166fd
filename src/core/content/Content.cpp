/*
 * Stores the content tables and answers lookups of rows in them. `ContentLoader` fetches a file
 * and passes its data to `initContent`, which checks and stores the tables and then announces
 * them. `getData` looks first at the rows replaced for this player, then in an index of the stored
 * table that `find` builds on first use. Whatever changes the set of tables or replaced rows also
 * clears these indexes.
 */
#include "core/content/Content.h"

#include <algorithm>

#include "core/content/ContentLoader.h"
#include "core/content/LanguageManager.h"
#include "core/content/Tables.h"
#include "core/G.h"

namespace fern {

namespace {

bool isTable(const Value& table) {
    return table["id"].isText() && !table["id"].text().empty() && table["items"].isList();
}

// Sorts the caller's rows in place, although `rows` is passed by value. Rows with equal numbers
// keep their order.
void sortBy(std::string_view field, Value rows) {
    std::ranges::stable_sort(rows.edit(), {}, [field](const Value& row) { return row[field].toReal(); });
}

}  // namespace

Content::Content() : loader_(make<ContentLoader>()) {}
Content::~Content() = default;

Value Content::getData(std::string_view table, const RowId& id, std::initializer_list<std::string_view> optional,
                       std::string_view key) {
    // Replaced rows are filed by id only, so a lookup by another key goes straight to the stored
    // table.
    if (key == "id")
        if (const auto rows = volatileRows_.find(table); rows != volatileRows_.end())
            if (const auto row = rows->second.find(id.text()); row != rows->second.end()) return row->second;

    const auto stored = tables_.find(table);
    Entry* const entry = stored == tables_.end() ? nullptr : find(stored->second, key, id.text());
    if (!entry) {
        G::handleContentError("missing_tuple", {{"table", table}, {"id", id.text()}});
        return {{"name_text_id", "content has returned empty object - add right tuple (" + std::string(table) + ", " +
                                     std::string(id.text()) + ")"}};
    }
    const Value row = entry->row;
    // The flag is set on the first lookup, so a row's unset fields are reported once for each
    // index entry, judged by the optional names of that first call.
    if (!std::exchange(entry->checked, true)) reportUnset(table, id.text(), row, optional);
    return row;
}

// Leaves the entry's `checked` flag alone, so a later `getData` still reports unset fields.
bool Content::hasRow(std::string_view table, const RowId& id, std::string_view key) {
    const auto rows = volatileRows_.find(table);
    if (key == "id" && rows != volatileRows_.end() && rows->second.contains(id.text())) return true;
    const auto stored = tables_.find(table);
    return stored != tables_.end() && find(stored->second, key, id.text());
}

// Gives null when no row matches. The pointer stays good while the index grows, as an
// unordered_map does not move its elements, but not once the indexes are cleared.
Content::Entry* Content::find(Table& table, std::string_view key, std::string_view id) {
    auto index = table.indexes.find(key);
    if (index == table.indexes.end()) {
        index = table.indexes.emplace(key, Index()).first;
        // Of rows with the same key value the first one counts, because `try_emplace` keeps what
        // is there. Rows without the key are left out.
        for (const Value& row : table.rows.items())
            if (!row[key].isNothing()) index->second.try_emplace(row[key].toText(), Entry{row});
    }
    if (const auto entry = index->second.find(id); entry != index->second.end()) return &entry->second;

    // Rows may have come since, and loosely equal ids may be written differently.
    const Value wanted = id;
    // A row found by this slower search is filed under the id as it was asked for, so the next
    // such lookup hits the index. A miss is not remembered and searches all rows each time.
    for (const Value& row : table.rows.items())
        if (row[key] == wanted) return &index->second.emplace(id, Entry{row}).first->second;
    return nullptr;
}

void Content::reportUnset(std::string_view table, std::string_view id, const Value& row,
                          std::initializer_list<std::string_view> optional) {
    std::string unset;
    for (const auto [name, value] : row.members())
        if (value.isText() && value.isMissing() && std::ranges::find(optional, name) == optional.end())
            unset.append(name).append("\n");
    if (!unset.empty())
        G::handleContentError("missing_property", {{"table", table}, {"id", id}, {"properties", unset}});
}

Value Content::getTable(std::string_view name, bool getCopy) {
    const auto stored = tables_.find(name);
    if (stored == tables_.end()) {
        // The list returned for a missing table is a new one: rows added to it reach no table.
        G::handleContentError("missingTable", {{"table", name}});
        return Value::list();
    }
    const Value& rows = stored->second.rows;
    if (rows.size() == 0) G::handleContentError("emptyTable", {{"table", name}});
    return getCopy ? rows.clone() : rows;
}

std::string Content::getLockit(const Value& textId) { return G::languageMgr->getText(textId); }

void Content::getContent(std::string_view contentServerUrl) { loader_->load(contentServerUrl); }

void Content::initContent(const Value& data) {
    // Every table is checked before the first is stored, so the error leaves the old content
    // whole.
    const Value& tables = data["content"]["tables"];
    if (tables.size() == 0 || !std::ranges::all_of(tables.items(), isTable))
        throw Error("The content holds no tables, or a damaged one.");
    // Replaces tables of the same name; those the data does not name keep their rows.
    for (const Value& table : tables.items()) tables_[table["id"].toText()] = {table["items"]};
    for (auto& [name, table] : tables_) table.indexes.clear();

    // The order counts: the flag and `initOnContent` come before the signal, so listeners find
    // both done.
    G::contentInit = true;
    G::initOnContent();
    contentLoaded.dispatch();
}

// Replaces the whole earlier set, not just the rows named here. Clearing the indexes also resets
// their `checked` flags.
void Content::fillVolatileContent(const Value& content) {
    volatileRows_.clear();
    for (auto& [name, table] : tables_) table.indexes.clear();
    for (const Value& entry : content.items())
        volatileRows_[entry["table"].toText()][entry["key"].toText()] = entry["value"];
}

// Sorts the shared rows, not copies, so everyone sees the new order. The ids in the shop table are
// themselves names of tables, each sorted in turn. The indexes hold rows, not positions, and need
// no clearing.
void Content::sortShopTables() {
    const Value shops = getTable(Tables::SHOP_TABLES);
    sortBy("tab_position", shops);
    for (const Value& shop : shops.items()) sortBy("shop_position", getTable(shop["id"].text()));
    sortBy("shop_position", getTable(Tables::RESOURCE_SHOP));
}

}  // namespace fern
