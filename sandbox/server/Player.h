#pragma once

#include <string>

#include "sandbox/server/ContentFiles.h"

namespace fern::sandbox {

// What the server keeps of one player. Everything lies in one record, which is the player's file: "state" is what the
// client gets when it logs in, the rest are the server's own notes.
class Player {
public:
    Player(std::string id, Value record) : id(std::move(id)), record(std::move(record)) {}
    // The kind is a row of the table "beginnings".
    static Player fresh(const std::string& id, const ContentFiles& content, std::int64_t now,
                        std::string_view kind = "settled");

    const std::string id;
    Value record;

    Value state() const { return record["state"]; }
    Value list(std::string_view name) const;  // a list of the state, made when it is missing
    Value notes(std::string_view name);       // the same for a list that the client never gets

    // --- Characteristics

    int amount(std::string_view name) const;
    void setAmount(std::string_view name, int amount);
    void add(std::string_view name, std::int64_t amount);
    void charge(const Value& cost, int times = 1);  // a list of [resource, amount]
    // Brings energy up to date; the answer is the number of seconds until the next point, 0 when there is none to come.
    int refillEnergy(std::int64_t now);

    // --- The stash. A holding is known by its table, its kind and its id.

    Value holdingOf(const Value& item);  // {key, value: the count}, or nothing
    void stash(const Value& item, int count = 1);
    void stash(std::string_view table, std::string_view kind, const Value& id, int count = 1);
    // A reward goes where the client puts it when the drop is picked up.
    void give(const Value& rewards, const ContentFiles& content);

    // --- The map

    // Adds the tiles of a row of "c_expansions" as they are in the start village, and gives them.
    Value openLand(const Value& id, const ContentFiles& content, std::int64_t now,
                   const std::string& map = "start_village");
    Value tile(int column, int row) const;  // its saved value, or nothing
    Value objectAt(int column, int row) const;
    void place(int column, int row, const Value& object, const ContentFiles& content);
    Value take(int column, int row, const ContentFiles& content);  // what stood there, or nothing
};

}  // namespace fern::sandbox
