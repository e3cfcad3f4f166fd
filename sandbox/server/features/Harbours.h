#pragma once

#include "sandbox/server/Request.h"

// Saved harbours. The data of their state is [["start_loading", time of the arrival], ["items", crates]], and a crate
// is [index, resource, amount, loaded, asked].
namespace fern::sandbox {

class Harbour {
public:
    enum Field { INDEX, RESOURCE, AMOUNT, LOADED, ASKED };

    Harbour(Player& player, const Value& object, const ContentFiles& content);
    static Harbour of(Player& player, const ContentFiles& content);  // the first on their map

    Player& owner;
    const Value row;  // of "c_trading_buildings"; nothing when the object is no harbour

    explicit operator bool() const { return row.isObject(); }
    std::int64_t arrival() const { return object_["state"]["data"][0][1].toInt64(); }
    std::int64_t departure() const { return arrival() + row["load_time"].toInt(); }
    int approach() const { return row["state_after_finish"][1][1].toInt(); }  // seconds
    bool isAtPier(std::int64_t now) const { return now >= arrival() - approach() && now <= departure(); }
    const Value& crates() const { return object_["state"]["data"][1][1]; }
    Value crate(const Value& index) const;  // or nothing
    int count(Field mark) const;            // of the crates that are loaded, or asked
    bool isFull() const { return count(LOADED) == int(crates().size()); }

    void startTrip(std::int64_t arrivalTime);  // with a new order
    void setTrip(std::int64_t arrivalTime, const Value& order);

private:
    const Value object_;
    const ContentFiles& content_;
};

// Whoever is played by nobody always has a ship at the pier, and asks for help with it.
void tendHarbour(Player& person, const ContentFiles& content, std::int64_t now);
// For the friends' list: [[harbour id, until when]] while a crate waits for help, else an empty list.
Value tradingAsks(Player& player, const ContentFiles& content, std::int64_t now);

}  // namespace fern::sandbox
