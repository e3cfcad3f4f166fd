/*
 * Moves a collection through three stages. Trading in takes one of each element and notes the
 * start in collections_in_progress; completing moves it to the waiting list in the market's state;
 * collecting pays the oldest one waiting. The two counts are separate: "collections" grows on
 * completion, "collections_counters" when the rewards are collected.
 */
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

void countUp(Value counters, const Value& id) {
    if (Value counter = findRow(counters, "id", id); counter.isObject())
        counter.set("count", counter["count"].toInt() + 1);
    else
        counters.push({{"id", id}, {"count", 1}});
}

// The collections whose rewards wait at the market of this request, oldest first. Nothing where no market stands.
Value waitingAtMarket(Request& request) {
    Value market = request.player.objectAt(request.column(), request.row());
    if (market["id"] != "market") return {};
    // Missing parts are created in the market itself, so that what a caller pushes to the returned
    // list stays with the building.
    if (!market["state"].isObject()) market.set("state", Value::object());
    Value state = market["state"];
    if (!state["data"].isList()) state.set("data", Value::list());
    return state["data"];
}

void tradeInCollection(Request& request) {
    const Value id = request.data["collection_id"];
    const Value collection = request.content.row(Tables::COLLECTION, id);
    if (collection.isNothing()) return;
    for (const Value& element : collection["elements"].items()) request.player.add(element.text(), -1);
    const Value started{{"id", id}, {"trading_start_time", request.now}};
    request.player.list("collections_in_progress").push(started);
    request.say("collection_traded_in", {{"collection_in_progress", started}});
}

void completeCollections(Request& request) {
    Value waiting = waitingAtMarket(request);
    const Value onTheirWay = request.player.list("collections_in_progress");
    for (const Value& id : request.data["collection_ids"].items()) {
        // Looked up afresh for each id, because a finished row is erased. If the request names the
        // same id twice and only one is on its way, the second finds nothing.
        const Value first = findRow(onTheirWay, "id", id);  // of as many as were handed in
        // Without a market the collections stay in progress and can be completed by a later
        // request.
        if (!waiting.isList() || first.isNothing()) continue;
        eraseItem(onTheirWay, first);
        countUp(request.player.notes("collections"), id);
        waiting.push(id);
        request.count("complete_collection", id);
    }
}

void collectRewards(Request& request) {
    Value waiting = waitingAtMarket(request);
    // Covers both a tile without a market and a market with nothing waiting.
    if (waiting.size() == 0) return;
    const Value id = waiting[0];
    // One request pays one collection: with a and b waiting, a is paid and b moves to the front.
    waiting.eraseAt(0);
    countUp(request.player.list("collections_counters"), id);
    request.drop(request.content.row(Tables::COLLECTION, id)["rewards"], "collect_collections_rewards", request.data);
}

}  // namespace

extern const Rules collectionRules = {
    {"player", "trade_in_collection", tradeInCollection},
    {"player", "complete_collections", completeCollections},
    {"player", "collect_collections_rewards", collectRewards},
};

}  // namespace fern::sandbox
