/*
 * Runs the trading ship of a harbour: its trips, the loading of its crates, and the help of
 * friends. The arrival time is the harbour's clock: 0 means that no trip has begun, and the
 * handlers compare it with the time of the request to tell whether the ship is at sea. Each crate
 * carries a loaded and an asked mark, which together tell who filled it. Whoever fills a crate
 * gives the goods and gets the pay, while the reward for a full ship goes to the owner when it is
 * sent off.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/server/features/Harbours.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr int INDEX = Harbour::INDEX, RESOURCE = Harbour::RESOURCE, AMOUNT = Harbour::AMOUNT, LOADED = Harbour::LOADED,
              ASKED = Harbour::ASKED;

// The tile comes from the request but the owner is passed in, so the same lookup serves the
// player's own harbour and a friend's.
Harbour harbourOf(const Request& request, Player& owner) {
    return {owner, owner.objectAt(request.column(), request.row()), request.content};
}

// A stranger has none.
Harbour friendsHarbour(const Request& request) {
    const std::string id = request.data["friend_id"].toText();
    // The player's own id counts as no friend either, so nobody can fill their own crates by way
    // of the friend requests. The ids are compared after the lookup, as the id asked for may
    // differ from the one the player has now.
    if (!request.world.knows(id) || request.world.player(id).id == request.player.id)
        return {request.player, {}, request.content};
    return harbourOf(request, request.world.player(id));
}

void sayTrip(Request& request, const Harbour& harbour) {
    request.say("trading_building_update",
                {{"items", harbour.crates()}, {"state_id", "moving"}, {"start_loading", harbour.arrival()}});
}

// --- Rewards, as the harbour's window promises them

double roundUp(double amount) { return std::ceil(amount - 1e-9); }
// The tiny amount that roundUp takes off first hides floating-point noise: 3.0000000001 stays 3,
// while 3.1 becomes 4.
Value reward(const Value& type, double amount) { return {{"type", type}, {"amount", int(roundUp(amount))}}; }

double priceOf(const Request& request, const Value& crate) {
    return request.content.row(Tables::RESOURCES, crate[RESOURCE])["sell_price"].toReal();
}

double xpOf(const Request& request, const Value& crate) {
    return request.content.row(Tables::TRADING_ITEMS, crate[RESOURCE], "item")["xp"].toReal();
}

// The goods and the pay are those of whoever asks, in any harbour.
void trade(Request& request, const Harbour& harbour, const Value& crate) {
    // Ten units with a sell price of 3 and a package multiplier of 1.5 bring 45 gold, and at 0.25
    // xp a unit they bring 2.5, rounded up to 3. The multiplier doesn't touch the xp.
    const int amount = crate[AMOUNT].toInt();
    const double gold = amount * priceOf(request, crate) * harbour.row["package_multiplier"].toReal();
    request.player.add(crate[RESOURCE].text(), -amount);
    request.drop(Value::list({reward("gold", gold), reward("xp", amount * xpOf(request, crate))}), "trading_package",
                 request.data);
}

// The harbour must have at least one crate, because the averages divide by their number. sendShip
// checks this before it calls.
void payForFullShip(Request& request, const Harbour& harbour) {
    const double crates = double(harbour.crates().size());
    double units = 0, prices = 0, xp = 0;
    for (const Value& crate : harbour.crates().items()) {
        units += crate[AMOUNT].toReal();
        prices += priceOf(request, crate);
        xp += xpOf(request, crate);
    }
    // The share of the loading time that has been used, with at least one second as divisor so
    // that a load_time of 0 can't divide by zero.
    const double waited = double(request.now - harbour.arrival()) / std::max(harbour.row["load_time"].toInt(), 1);
    // A full ship pays less the longer it has waited, but never under half. With a load_time of
    // 3600 it pays all of the reward at its arrival, 0.75 after 1800 seconds, and 0.5 from 3600
    // on.
    const double time = 1 - std::clamp(waited, 0.0, 1.0) / 2, merchant = harbour.row["merchant_multiplier"].toReal();
    // Averages are taken per crate and rounded up before they are multiplied. Crates of 10 and 20
    // units with prices of 3 and 4 make 30 units at 3.5, rounded up to 4, so 120 gold before the
    // merchant's multiplier and the time.
    const Value amounts{{"gold", units * roundUp(prices / crates) * merchant},
                        {"xp", units * roundUp(xp / crates)},
                        {"anchor", roundUp(units / crates) * merchant}};
    Value rewards = Value::list();
    // Only the second element of each finish_reward entry is read. It names the kind of reward,
    // and the amount comes from the sums above.
    for (const Value& entry : harbour.row["finish_reward"].items())
        rewards.push(reward(entry[1], amounts[entry[1].text()].toReal() * time));
    const int points = request.player.record["harbour_points"].toInt();
    // The anchors of this ship are also added to a running total on the player's record, with the
    // same rounding as in the reward.
    request.player.record.set("harbour_points", points + findRow(rewards, "type", "anchor")["amount"].toInt());
    request.drop(rewards, "trading_finish", request.data);
}

// --- The owner

void startFirstTrip(Request& request) {
    Harbour harbour = harbourOf(request, request.player);
    if (!harbour) return;
    // Only a harbour without a trip gets one, so asking again reports the same arrival and doesn't
    // put it off.
    if (harbour.arrival() == 0) harbour.startTrip(request.now + harbour.approach());
    sayTrip(request, harbour);
}

// A ship that is at sea already is not sent again.
void sendShip(Request& request) {
    Harbour harbour = harbourOf(request, request.player);
    if (!harbour) return;
    if (harbour.arrival() == 0) return startFirstTrip(request);  // the link broke before the game had asked for it
    // With an arrival at 1000 and an approach of 60, a request made at 940 or before finds the
    // ship still at sea, and one made at 941 sends it. A ship that isn't full may leave too, but
    // without the final reward.
    if (request.askedAt > harbour.arrival() - harbour.approach()) {
        if (harbour.crates().size() > 0 && harbour.isFull()) payForFullShip(request, harbour);
        harbour.startTrip(request.now + harbour.row["return_duration"].toInt());
    }
    sayTrip(request, harbour);
}

void speedUp(Request& request) {
    Harbour harbour = harbourOf(request, request.player);
    // A ship that has arrived by the time of the request costs nothing to speed up.
    if (!harbour || harbour.arrival() <= request.askedAt) return;
    const Value change = request.content.row(Tables::STATE_CHANGE, "complete_work");
    // The price grows with the time left, and a unit that is begun is paid in full: 250 seconds at
    // 100 a unit make 2.5 units, so 3 are taken.
    const double units =
        double(harbour.arrival() - request.askedAt) / std::max(change["target_time_offset"].toInt(), 1);
    request.player.add(change["resource_cost"][0][0].text(), -std::int64_t(roundUp(units)));
    // The ship still needs its approach, and the smaller of the two times keeps speeding up from
    // ever delaying it: with 20 seconds left and an approach of 60, the arrival stays as it was.
    // The crates are carried over, so their marks survive.
    harbour.setTrip(std::min(harbour.arrival(), request.now + harbour.approach()), harbour.crates());
    sayTrip(request, harbour);
}

// A crate that a friend has filled a moment ago still counts: the game has taken the goods.
void load(Request& request) {
    const Harbour harbour = harbourOf(request, request.player);
    Value crate = harbour.crate(request.data["index"]);
    // A crate that is loaded but not asked for was filled by the owner, and is refused so that it
    // isn't traded twice.
    if (!harbour || !crate.isList() || (crate[LOADED].isTrue() && !crate[ASKED].isTrue())) return;
    // Has to read the loaded mark before the next line sets it. On a crate the owner fills alone
    // the asked mark is cleared, so it isn't listed as the work of a friend.
    crate.setAt(ASKED, crate[LOADED].isTrue());  // the game is about to hear of that friend
    crate.setAt(LOADED, true);
    trade(request, harbour, crate);
}

// --- Friends

// Gives the transaction that tells the owner.
Value fillForOwner(Value crate) {
    // Marks the crate itself. The transaction returned only carries the news, and the callers
    // differ in how they deliver it.
    crate.setAt(LOADED, true);
    return {{"type", "trading_building_update_from_transaction"}, {"item_index", crate[INDEX]}};
}

// Neighbours who are played by nobody help at once.
void askFriends(Request& request) {
    const Harbour harbour = harbourOf(request, request.player);
    Value crate = harbour.crate(request.data["index"]);
    if (!harbour || !crate.isList() || crate[LOADED].isTrue()) return;
    // At the limit the request is dropped without an answer, and the crate stays unasked.
    if (harbour.count(Harbour::ASKED) >= request.content.parameter("trading_items_max_ask_count").toInt()) return;
    crate.setAt(ASKED, true);

    const Value neighbours = request.player.list("neighbours_info");
    const auto helps = [&](const Value& neighbour) {
        return isPlayedByNobody(neighbour["id"].toText(), request.content);
    };
    // One such neighbour is enough. The owner is the one asking here, so the transaction goes
    // straight into the answer instead of through the world.
    if (std::ranges::any_of(neighbours.items(), helps))
        request.say("update_transactions", {{"transactions", Value::list({fillForOwner(crate)})}});
}

void loadForFriend(Request& request) {
    const Harbour harbour = friendsHarbour(request);
    const Value crate = harbour.crate(request.data["index"]);
    // The arrival time tells one trip from another. A friend who still looks at an earlier ship
    // sends its time, which no longer matches, and is told that the ship has left.
    const bool isSameShip = harbour.isAtPier(request.now) && request.data["start_loading"] == harbour.arrival();
    if (!isSameShip || !crate[ASKED].isTrue() || crate[LOADED].isTrue()) return request.say("trader_was_sent");
    // The owner's side is the crate and the transaction. The goods and the pay below are those of
    // the friend who asks.
    request.world.transact(harbour.owner, fillForOwner(crate));
    request.say("friend_loading", {{"index", crate[INDEX]}});
    trade(request, harbour, crate);
}

void sendLoadedByFriends(Request& request) {
    const Harbour harbour = friendsHarbour(request);
    Value loaded = Value::list();
    // Both marks together mean filled by a friend. With the ship away the list stays empty, but it
    // is still sent.
    for (const Value& crate : harbour.crates().items())
        if (harbour.isAtPier(request.now) && crate[LOADED].isTrue() && crate[ASKED].isTrue()) loaded.push(crate[INDEX]);
    request.say("trading_building_friend_update", {{"package_list", loaded}});
}

}  // namespace

extern const Rules harbourRules = {
    {"trading_buildings", "get_trader_info", startFirstTrip},
    {"trading_buildings", "send_trader", sendShip},
    {"trading_buildings", "speed_up_arrival", speedUp},
    {"trading_buildings", "loading", load},
    {"trading_buildings", "ask_friends", askFriends},
    {"trading_buildings", "friend_loading", loadForFriend},
    {"trading_buildings", "get_friend_trader_info", sendLoadedByFriends},
};

}  // namespace fern::sandbox
