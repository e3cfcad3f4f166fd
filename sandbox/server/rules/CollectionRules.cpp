#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// Collections: traded in, they take their time, then pay.

void tradeInCollection(Request& request) {
    const Value id = request.data["collection_id"];
    const Value collection = request.content.row("c_collection", id);
    for (const Value& element : collection["elements"].items()) request.player.add(element.text(), -1);
    const Value started{{"id", id}, {"trading_start_time", request.now}};
    request.player.list("collections_in_progress").push(started);
    request.say("collection_traded_in", {{"collection_in_progress", started}});
}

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
    request.player.record.set("collections_to_pay", Value::list());
    for (const Value& id : owed.items())
        request.drop(request.content.row("c_collection", id)["rewards"], "collect_collections_rewards", request.data);
}

}  // namespace

extern const Rules collectionRules = {
    {"player", "trade_in_collection", tradeInCollection},
    {"player", "complete_collections", completeCollections},
    {"player", "collect_collections_rewards", payCollections},
};

}  // namespace fern::sandbox
