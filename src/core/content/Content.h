#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>

#include "core/content/Tables.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class ContentLoader;

// What a row is looked up by: a text, or a number that stands for its digits.
class RowId {
public:
    RowId(std::string_view text) : view_(text) {}
    RowId(const char* text) : view_(text) {}
    RowId(const std::string& text) : view_(text) {}
    RowId(int number) : own_(std::to_string(number)), view_(own_) {}
    RowId(const Value& value)
        : own_(value.isText() ? "" : value.toText()), view_(value.isText() ? value.text() : own_) {}
    RowId(const RowId&) = delete;

    std::string_view text() const { return view_; }

private:
    std::string own_;
    std::string_view view_;
};

// The balance of the game: tables of rows. Everyone gets the same rows, so whoever wants to change one clones it first.
// What is missing is reported and answered with a placeholder; it never stops the game.
class Content : public Object {
public:
    Signal<> contentLoaded;

    Content();
    ~Content() override;

    // The row with this id, or with this value of another key. Fields that may be unset are named, others are reported.
    Value getData(std::string_view table, const RowId& id, std::initializer_list<std::string_view> optional = {},
                  std::string_view key = "id");
    bool hasRow(std::string_view table, const RowId& id, std::string_view key = "id");  // reports nothing
    // The `value` of a row of "c_parameters".
    Value getParameter(std::string_view name) { return getData(Tables::PARAMETERS, name)["value"]; }
    // The rows themselves, to be sorted or extended, or a deep copy.
    Value getTable(std::string_view name, bool getCopy = false);
    // The text of a text id.
    std::string getLockit(const Value& textId);

    // Loads what the player state names, from the package, the storage or the content server.
    void getContent(std::string_view contentServerUrl);
    // Stores the tables of {content: {tables: [{id, items}]}}, and starts what lives on them. Fails for damaged
    // content, which changes nothing.
    void initContent(const Value& data);
    // Rows that the server replaces for this player: {table, key, value}.
    void fillVolatileContent(const Value& content);
    void sortShopTables();

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };
    template<class T>
    using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

    struct Entry {
        Value row;
        bool checked = false;  // its unset fields have been reported
    };
    using Index = ByName<Entry>;
    struct Table {
        Value rows;
        ByName<Index> indexes = {};  // one index a key, made when it is first asked for
    };

    Entry* find(Table& table, std::string_view key, std::string_view id);
    void reportUnset(std::string_view table, std::string_view id, const Value& row,
                     std::initializer_list<std::string_view> optional);

    ByName<Table> tables_;
    ByName<ByName<Value>> volatileRows_;  // rows by table and id
    Ref<ContentLoader> loader_;
};

}  // namespace fern
