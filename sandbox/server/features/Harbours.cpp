/*
 * Views a trading building on a player's map as a harbour, works out from the saved arrival time
 * where its ship is, and rewrites that state for a new trip. For people whom nobody plays,
 * tendHarbour must run before the state is read, as in tradingAsks, because it starts the next
 * trip once the ship's time is over and marks crates as asking for help.
 */
#include "sandbox/server/features/Harbours.h"

#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/People.h"

namespace fern::sandbox {

namespace {

Value rowOf(const Value& object, const ContentFiles& content) {
    // The prefix covers both kinds of site, so a harbour under construction counts as none.
    const bool stands = object["type"] == "building" && !object["state"]["state_id"].text().starts_with("not_builded");
    return stands ? content.row(Tables::TRADING_BUILDINGS, object["id"]) : Value();
}

}  // namespace

Harbour::Harbour(Player& player, const Value& object, const ContentFiles& content)
    : owner(player), row(rowOf(object, content)), object_(object), content_(content) {}

Harbour Harbour::of(Player& player, const ContentFiles& content) {
    for (const Value& tile : player.state()["game_map"].items())
        if (const Harbour harbour(player, tile["value"]["objects"][0], content); harbour) return harbour;
    return {player, {}, content};
}

// Crates count from 1, the list from 0.
Value Harbour::crate(const Value& index) const { return crates()[std::int64_t(index.toInt()) - 1]; }

int Harbour::count(Field mark) const {
    return int(std::ranges::count_if(crates().items(), [&](const Value& one) { return one[int(mark)].isTrue(); }));
}

// Each order goes on through the goods of the player's level where the last one stopped.
void Harbour::startTrip(std::int64_t arrivalTime) {
    std::vector<Value> goods;
    const int level = owner.amount("level");
    for (const Value& good : content_.rows(Tables::TRADING_ITEMS))
        if (good["level"][0].toInt() <= level && level <= good["level"][1].toInt()) goods.push_back(good);

    Value order = Value::list();
    // With five goods, crates_ordered at 3 and four crates, the order takes the goods at 3, 4, 0
    // and 1, and 7 is saved. Without goods for the level the order is empty.
    std::size_t next = owner.record["crates_ordered"].toUnsigned();
    for (int index = 1; index <= content_.parameter("trading_crates").toInt() && !goods.empty(); ++index) {
        const Value& good = goods[next++ % goods.size()];
        order.push(Value::list({index, good["item"], good["amount"], false, false}));
    }
    owner.record.set("crates_ordered", next);
    setTrip(arrivalTime, order);
}

void Harbour::setTrip(std::int64_t arrivalTime, const Value& order) {
    setState(object_, "moving",
             Value::list({Value::list({"start_loading", arrivalTime}), Value::list({"items", order})}));
}

void tendHarbour(Player& person, const ContentFiles& content, std::int64_t now) {
    if (!isPlayedByNobody(person.id, content)) return;
    Harbour harbour = Harbour::of(person, content);
    if (!harbour) return;
    // The arrival is set in the past, so the ship already lies at the pier: with now at 1000 and
    // an approach of 60 it is 940, and the loading time counts from there.
    if (now >= harbour.departure()) harbour.startTrip(now - harbour.approach());
    // An index beyond the last crate gives nothing and is passed over.
    for (int index = 1; index <= content.parameter("trading_items_max_ask_count").toInt(); ++index)
        if (Value crate = harbour.crate(index); crate.isList()) crate.setAt(Harbour::ASKED, true);
}

Value tradingAsks(Player& player, const ContentFiles& content, std::int64_t now) {
    tendHarbour(player, content, now);
    const Harbour harbour = Harbour::of(player, content);
    const auto needsHelp = [](const Value& crate) {
        return crate[int(Harbour::ASKED)].isTrue() && !crate[int(Harbour::LOADED)].isTrue();
    };
    if (!harbour.isAtPier(now) || std::ranges::none_of(harbour.crates().items(), needsHelp)) return Value::list();
    return Value::list({Value::list({harbour.row["id"], harbour.departure()})});
}

}  // namespace fern::sandbox
