#include <algorithm>

#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

struct Kind {
    std::string_view type;   // in the saved map
    std::string_view table;  // of its content
};
constexpr Kind kinds[] = {{"building", "c_buildings"},
                          {"decoration", "c_decorations"},
                          {"cropfield", "c_crops"},
                          {"fruit_tree", "c_fruit_tree"},
                          {"growable", "c_growable"}};

Value contentOf(const Request& request, std::string_view type, const Value& id) {
    for (const Kind& kind : kinds)
        if (kind.type == type) return request.content.row(kind.table, id);
    return {};
}

// How an object begins: bought, or taken from the stash, where buildings and trees are complete.
Value newObject(std::string_view type, const Value& id, bool complete, std::int64_t now) {
    Value object{{"type", type}, {"id", id}};
    if (type == "building" && complete)
        object.set("state", {{"state_id", "idle"}, {"data", Value::list()}});
    else if (type == "building")
        object.set("state", {{"state_id", "not_builded"}, {"data", 0}});
    else if (type == "cropfield")
        object.set("state", {{"plant_time", id == "empty" ? -1 : now}});
    else if (type == "fruit_tree")
        object.set("state", {{"state", complete ? "grown" : ""}, {"level", 0}, {"last_action_time", now}});
    else if (type == "growable")
        object.set("state", {{"chopped", 0}, {"last_modified", now}});
    return object;
}

void place(Request& request, std::string_view type, bool fromStash) {
    const Value id = request.data["objectId"];
    const Value row = contentOf(request, type, id);
    if (row.isNothing()) return;
    if (fromStash)
        request.player.stash(request.data["stashedObject"], -1);
    else
        request.player.charge(request.content.row("c_purchase_packets", row["cost"], "code")["cost"]);
    request.player.place(request.data["anchorColumn"].toInt(-1), request.data["anchorRow"].toInt(-1),
                         newObject(type, id, fromStash, request.now), request.content);
}

void move(Request& request) {
    const Value& data = request.data;
    const Value object = request.player.take(data["sourceX"].toInt(-1), data["sourceY"].toInt(-1), request.content);
    if (object.isObject())
        request.player.place(data["destinationX"].toInt(-1), data["destinationY"].toInt(-1), object, request.content);
}

void sell(Request& request) {
    const Value object = request.player.take(request.column(), request.row(), request.content);
    request.player.add("gold", contentOf(request, object["type"].text(), object["id"])["sell_price"].toInt());
}

}  // namespace

extern const Rules placementRules = {
    {"player", "place_building", [](Request& request) { place(request, "building", false); }},
    {"player", "place_decoration", [](Request& request) { place(request, "decoration", false); }},
    {"player", "plant_crop", [](Request& request) { place(request, "cropfield", false); }},
    {"player", "plant_tree", [](Request& request) { place(request, "fruit_tree", false); }},
    {"player", "place_from_stash",
     [](Request& request) { place(request, request.data["stashedObject"]["type"].text(), true); }},
    {"player", "move_tile", move},
    {"player", "move_to_stash",
     [](Request& request) {
         if (request.player.take(request.column(), request.row(), request.content).isObject())
             request.player.stash({{"basic_stash_type", request.data["basic_stash_type"]},
                                   {"specific_type", request.data["specific_type"]},
                                   {"id", request.data["id"]},
                                   {"type", request.data["type"]}});
     }},
    {"building", "sell", sell},
    {"player", "spawn_growables",
     [](Request& request) {
         for (const Value& spot : request.data["growables"].items())
             request.player.place(spot["column"].toInt(-1), spot["row"].toInt(-1),
                                  newObject("growable", spot["id"], false, request.now), request.content);
     }},
    // The stash tells what it is about to place; placing takes it out.
    {"stash", "take_from_stash", accept},
    {"stash", "sell_from_stash",
     [](Request& request) {
         const Value item = request.data["stashedObject"];
         const int count = std::max(0, request.data["quantity"].toInt());
         request.player.stash(item, -count);
         request.player.add("gold",
                            contentOf(request, item["type"].text(), item["id"])["sell_price"].toInt64() * count);
     }},
};

}  // namespace fern::sandbox
