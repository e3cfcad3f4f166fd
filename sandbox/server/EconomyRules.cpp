/*
 * Answers the requests that move energy, goods and rewards in and out of a player's holdings. The
 * table at the end ties each pair of names to a handler, which reads what was asked, takes listed
 * prices and rewards from the content tables and changes the player. Goods reach the player
 * straight through give, or through drop with a word for where they came from. Daily rewards and
 * collections run over several requests, and how far they have come is kept with the player in
 * between.
 */
#include <algorithm>

#include "platform/io/Formats.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

void sendEnergy(Request& request) {
    Player& player = request.player;
    // Has to come before the reply is put together, since the energy sent there is read after the
    // refill.
    const int secondsLeft = player.refillEnergy(request.now);
    const std::span<const Value> packs = request.content.rows("c_energy_slots");
    // Slots are named by their place in the table, counted from 0, so 1 and 2 are the second and
    // third rows. A shorter table gives an empty name.
    auto pack = [&](std::size_t index) { return index < packs.size() ? packs[index]["id"] : Value(""); };
    request.say("set_energy_info", {{"energy", player.amount("energy")},
                                    {"max_energy", player.amount("max_energy")},
                                    {"replenish_time_left", secondsLeft},
                                    {"second_slot", pack(1)},
                                    {"third_slot", pack(2)}});
}

// Levels are taken one at a time: at level 4 only a request for 5 counts, and one that is
// repeated, skips ahead or has no row is dropped without a reply.
void levelUp(Request& request) {
    Player& player = request.player;
    const int level = request.data["level"].toInt();
    const Value row = request.content.row("c_level", level), before = request.content.row("c_level", level - 1);
    if (row.isNothing() || level != player.amount("level") + 1) return;

    const Value next = request.content.row("c_level", level + 1);
    player.setAmount("level", level);
    // The last level has no row after it, so its own need is shown again.
    player.setAmount("xp_for_next_level", (next.isNothing() ? row : next)["xp_needed"].toInt());
    // Only the difference between the two rows is added, which keeps what the player gained
    // elsewhere. If the rows say 20 and 22, a player with 25 gets 27.
    player.add("max_energy", row["max_energy"].toInt() - before["max_energy"].toInt());
    player.add("energy", row["energy_bonus"].toInt());
    player.give(row["rewards"], request.content);
    const int plots = row["plots_count"].toInt();
    if (plots > 0) player.stash("c_inventory_plants", "c_crops", "empty", plots);
    request.say("level_up",
                {{"rewards", row["rewards"].isList() ? row["rewards"] : Value::list()}, {"plots_count", plots}});
}

// What a packet sells, as a reward. Empty for what is no thing: land, locks, time.
Value goodsOf(const Value& packet, int amount, const ContentFiles& content) {
    const Value id = packet["item_id"];
    // The table decides the form of the type. A resource is its bare id, energy is an id with its
    // table, and things that go into an inventory name the id, the inventory and the kind, which
    // for buildings is the building type.
    const std::string_view table = packet["item_table"].text();
    Value type;
    if (table == "c_resources")
        type = id;
    else if (table == "c_energy")
        type = Value::list({id, table});
    else if (table == "c_buildings")
        type = Value::list({id, "c_inventory_buildings", content.row(table, id)["building_type"]});
    else if (table == "c_decorations")
        type = Value::list({id, "c_inventory_decorations", table});
    else if (table == "c_crops" || table == "c_fruit_tree" || table == "c_growable")
        type = Value::list({id, "c_inventory_plants", table});
    else
        return Value::list();
    return Value::list({{{"type", type}, {"amount", amount}}});
}

// Bought land is guarded: its health is that of all its enemies.
int guardHealth(const Value& land, const ContentFiles& content) {
    // Adds up over four tiers, where the first entry of each enemy is its type. Two enemies of 100
    // and one of 250 make 450.
    int health = 0;
    for (const char* tier : {"tier1", "tier2", "tier3", "tier4"})
        for (const Value& enemy : land[tier].items()) health += content.row("c_enemy", enemy[0])["max_health"].toInt();
    return health;
}

void buyLand(Request& request, const Value& id) {
    const int health = guardHealth(request.content.row("c_expansions", id), request.content);
    // The health is worked out from the content and stored with the land, so the reply and the
    // record start from the same number.
    request.player.list("bought_expansions").push(Value::list({id, health, health, 0}));
    request.say("bought_expansion", {{"expansion_id", id}, {"expansion_hp", health}});
}

void buyPackets(Request& request) {
    for (const Value& order : request.data["packets"].items()) {
        const Value packet = request.content.row("c_purchase_packets", order["packet_code"], "code");
        // One clamped amount serves for both the price and the goods, so they can't drift apart:
        // an order of 5000 is charged and delivered as 1000. A negative order becomes 0 and can't
        // turn the charge into a gain.
        const int amount = std::clamp(order["amount"].toInt(), 0, 1000);
        request.player.charge(packet[order["is_primary_cost"].isTrue() ? "cost" : "alternative_cost"], amount);

        const Value goods = goodsOf(packet, amount, request.content);
        // Land and locks have no goods, so they are written to their own lists here, before the
        // ways of handing goods over are tried.
        if (packet["item_table"] == "c_expansions")
            buyLand(request, packet["item_id"]);
        else if (packet["item_table"] == "c_locks")
            request.player.list("premium_unlocks").push(packet["item_id"]);
        else if (request.data["send_drops"].isTrue())
            request.drop(goods, "package_buy");
        else
            request.player.give(goods, request.content);
    }
}

// A receipt is credited once and answered each time.
void payForItem(Request& request) {
    const std::string receipt = request.data["receipt-data"].toText();
    // The hash stands for the receipt in the player's notes and is also the transaction id, so
    // asking again with the same receipt gets the same id.
    const std::string mark = md5Hex(asBytes(receipt));
    Value receipts = request.player.notes("receipts");

    const Value product = request.content.row("c_resources_multi", request.data["product_id"]);
    const bool known = !receipt.empty() && product.isObject();
    // A receipt seen before skips the drop but still hears "success". An empty receipt or an
    // unknown product is refused without being marked, so the same receipt can still be credited
    // later with a product that is known.
    if (known && !holds(receipts, mark)) {
        receipts.push(mark);
        request.drop(Value::list({{{"type", product["resource_id"]}, {"amount", product["amount"]}}}), "package_buy");
    }
    request.say("payment_status", {{"status", known ? "success" : "refused"},
                                   {"transaction_id", mark},
                                   {"product_id", request.data["product_id"]}});
}

// --- Daily rewards: a chain of days that breaks when one is missed. The day after the last of a week pays for the
//     week, and after the last week the next collection begins.

int today(const Request& request) {
    // Numbers the days by the player's own midnight, with the timezone in hours, fractions
    // allowed. At 23:00 on day 100 a timezone of 2 already gives 101.
    return int((double(request.now) + request.data["timezone"].toReal() * 3600) / 86400);
}

// Days since the last reward: 1 when the chain holds.
int daysSinceReward(const Request& request) {
    // 0 means that today is paid already, and more than 1 that days were missed.
    return today(request) - request.player.record["daily_reward_day"].toInt();
}

// {current_collection, current_week, current_day}
Value dailyProgress(const Request& request) { return request.player.state()["daily_rewards"]; }

Value dailyCollection(const Request& request) {
    // Collections are found by their place in the order, not by id, because beginNextDay moves on
    // by counting.
    return request.content.row("c_daily_rewards", dailyProgress(request)["current_collection"], "order");
}

// Pays for the day that the progress stands on, so callers have to move the progress first. With a
// len of 6, days 1 to 6 pay from the daily list at day - 1, and day 7 pays for the week; in the
// last week the collection's own reward comes on top. Noting the day makes further requests today
// count 0 days.
void payToday(Request& request) {
    const Value collection = dailyCollection(request), progress = dailyProgress(request);
    const Value weeks = collection["weekly_rewards"]["rewards"];
    const int day = progress["current_day"].toInt(), week = progress["current_week"].toInt();
    request.player.record.set("daily_reward_day", today(request));
    if (day <= collection["daily_rewards"]["len"].toInt())
        return request.drop(collection["daily_rewards"]["rewards"][day - 1], "daily_reward");
    request.drop(weeks[week - 1], "daily_reward");
    if (week == int(weeks.size())) request.drop(collection["reward"], "daily_reward");
}

// Moves on from the day paid last. With a len of 6 and 4 weeks, day 6 leads to 7, day 7 to day 1
// of the next week, and day 7 of week 4 to week 1 of the next collection. When no collection has
// that order, the first begins again.
void beginNextDay(Request& request) {
    const Value collection = dailyCollection(request);
    Value progress = dailyProgress(request);
    const int day = progress["current_day"].toInt(), week = progress["current_week"].toInt();
    if (day <= collection["daily_rewards"]["len"].toInt()) return progress.set("current_day", day + 1);

    progress.set("current_day", 1);
    if (week < int(collection["weekly_rewards"]["rewards"].size())) return progress.set("current_week", week + 1);

    progress.set("current_week", 1);
    const int next = progress["current_collection"].toInt() + 1;
    progress.set("current_collection", request.content.row("c_daily_rewards", next, "order").isNothing() ? 1 : next);
}

void requestDailyReward(Request& request) {
    // Without a stored day there is nothing to count from, so the first request skips the checks
    // and is paid for the progress as it stands.
    const bool isFirst = !request.player.record.has("daily_reward_day");
    const int days = daysSinceReward(request);
    if (!isFirst && days < 1) return;
    // Nothing is paid or changed here. The chain stays broken until a request to reset or restore
    // it comes in.
    if (!isFirst && days > 1) return request.say("daily_reward_chain_broken", {{"skipped_days", days}});
    if (!isFirst) beginNextDay(request);
    // Said after moving on and before paying, so the reply shows the day that is being paid.
    request.say("give_daily_reward", {{"daily_reward_info", dailyProgress(request)}});
    payToday(request);
}

// Only the day goes back to 1; the week and the collection stay. Paying stores today, so a
// repeated request finds 0 days and stops.
void resetChain(Request& request) {
    if (daysSinceReward(request) <= 1) return;
    dailyProgress(request).set("current_day", 1);
    payToday(request);
}

// Today is not one of the days that have to be bought.
void restoreChain(Request& request) {
    const int days = daysSinceReward(request);
    if (days <= 1) return;
    Value progress = dailyProgress(request);
    // If day 2 was paid three days ago, two days are bought and the progress goes to day 5. Only
    // that day is paid, not the two in between.
    request.player.charge(dailyCollection(request)["day_restore_cost"], days - 1);
    progress.set("current_day", progress["current_day"].toInt() + days);
    payToday(request);
}

// --- Collections: traded in, they take their time, then pay.

void tradeInCollection(Request& request) {
    const Value id = request.data["collection_id"];
    const Value collection = request.content.row("c_collection", id);
    // Each mention in the list costs one, so an element listed twice costs two.
    for (const Value& element : collection["elements"].items()) request.player.add(element.text(), -1);
    const Value started{{"id", id}, {"trading_start_time", request.now}};
    request.player.list("collections_in_progress").push(started);
    request.say("collection_traded_in", {{"collection_in_progress", started}});
}

// An id counts only while it is in progress, and its row is erased at once, so an id sent twice in
// one request is completed once. The count of completions is kept for good, while the list to pay
// is emptied by payCollections.
void completeCollections(Request& request) {
    Value completed = request.player.notes("collections");
    for (const Value& id : request.data["collection_ids"].items()) {
        if (findRow(request.player.list("collections_in_progress"), "id", id).isNothing()) continue;
        eraseRow(request.player.list("collections_in_progress"), "id", id);
        Value done = findRow(completed, "id", id);
        if (done.isNothing())
            completed.push({{"id", id}, {"count", 1}});
        else
            done.set("count", done["count"].toInt() + 1);
        request.player.notes("collections_to_pay").push(id);
    }
}

void payCollections(Request& request) {
    const Value owed = request.player.record["collections_to_pay"];
    // The debt is cleared before the rewards are dropped, so a repeated request has nothing left
    // to collect. An id that is owed twice is paid twice.
    request.player.record.set("collections_to_pay", Value::list());
    for (const Value& id : owed.items())
        request.drop(request.content.row("c_collection", id)["rewards"], "collect_collections_rewards", request.data);
}

}  // namespace

// Amounts that come with a request are held at 0 or above before their sign is set here, so adding
// can't take energy away and using can't add any.
const std::vector<Rule> economyRules = {
    {"energy", "request_energy_info", sendEnergy},
    {"energy", "add_energy",
     [](Request& request) { request.player.add("energy", std::max(0, request.data["amount"].toInt())); }},
    {"energy", "use_extra_energy",
     [](Request& request) { request.player.add("energy", -std::max(0, request.data["amount"].toInt())); }},
    {"energy", "remove_stashed_energy",
     [](Request& request) { request.player.stash("c_inventory_energy", "c_energy", request.data["name"], -1); }},
    {"energy", "energy_popup_opened",
     [](Request& request) { request.player.state().set("energy_popup_first_view_timestamp", request.now); }},
    {"player", "request_level_up", levelUp},

    {"buy", "buy_packets", buyPackets},
    {"buy", "accept_deal",
     [](Request& request) {
         request.drop(request.content.row("c_special_offers", request.data["deal_id"])["rewards"], "package_buy");
     }},
    {"payments", "paid_for_item", payForItem},
    {"player", "cancel_offer",
     [](Request& request) { eraseRow(request.player.list("special_offers"), "id", request.data["offer_id"]); }},
    {"player", "sell_characteristic",
     [](Request& request) {
         const int quantity = std::max(0, request.data["quantity"].toInt());
         request.player.add(request.data["id"].text(), -quantity);
         const Value resource = request.content.row("c_resources", request.data["id"]);
         // The price is widened to 64 bits before it is multiplied, since a large quantity could
         // overflow an int: 3000000 times 1000 is already too much. Four things at 25 bring 100
         // gold.
         request.player.add("gold", resource["sell_price"].toInt64() * quantity);
     }},

    {"daily_rewards", "request_daily_rewards", requestDailyReward},
    {"daily_rewards", "reset_chain", resetChain},
    {"daily_rewards", "restore_chain", restoreChain},

    {"player", "trade_in_collection", tradeInCollection},
    {"player", "complete_collections", completeCollections},
    {"player", "collect_collections_rewards", payCollections},

    {"boost", "boost_action",
     [](Request& request) {
         request.player.charge(request.content.row("c_boost", request.data["boost"])["resource_cost"]);
     }},
    {"state_change", "state_change",
     [](Request& request) {
         // The cost is charged once for each entry in the data, so three entries pay three times.
         request.player.charge(request.content.row("c_state_change", request.data["state_change"])["resource_cost"],
                               int(request.data["data"].size()));
     }},
    {"couldron", "use_recipe",
     [](Request& request) {
         // The potion is used up even when its recipe has no list of effects; only the reply is
         // left out then.
         request.player.stash("c_inventory_potions", "c_recipe", request.data["id"], -1);
         const Value effect = request.content.row("c_recipe", request.data["id"])["effect"];
         if (effect.isList()) request.say("apply_effect", {{"effect", effect}});
     }},
    {"couldron", "cancel_one_shot_kill",
     [](Request& request) { eraseItem(request.player.list("global_effects"), "one_shot_kill"); }},

    {"gacha", "request_reward",
     [](Request& request) {
         // The prize is fixed, and the same value is given and shown, so the two can't differ.
         const Value prize{{"type", "gold"}, {"amount", 50}};
         request.player.give(Value::list({prize}), request.content);
         request.say("gacha_reward", {{"rewards", Value::list({prize})}});
     }},
    {"gacha", "complete_gacha_collection",
     [](Request& request) {
         request.drop(request.content.row("c_gacha_collections", request.data["collection_id"])["rewards"],
                      "gacha_collection");
     }},
};

}  // namespace fern::sandbox
