/*
 * Puts objects on the player's land, moves them, and takes them off into the stash or for gold.
 * Placing goes through place, which checks the content and the room, then takes the object from
 * the stash or charges its price, and only then sets it down. newObject decides the state in which
 * each kind begins. Purchases from the store also pass through the stash, and a mark on the
 * player's record tells them from things that were stored there.
 */
#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Goods.h"
#include "sandbox/server/features/Offers.h"

namespace fern::sandbox {

namespace {

Value contentOf(const Request& request, std::string_view type, const Value& id) {
    return request.content.row(KindNames::ofType(type).table, id);
}

// What comes out of the stash, if only from the store and by way of it.
bool isPaid(const Request& request) { return request.data.has("stashedObject"); }

bool costsPremium(const Request& request, const Value& row) {
    // An object out of the stash isn't bought here, so its price has no say in how it begins.
    if (isPaid(request)) return false;
    // The row's cost is only the code of a packet. The prices are in the packet, and a single
    // premium one among them is enough.
    const Value cost = request.content.row(Tables::PURCHASE_PACKETS, row["cost"], "code")["cost"];
    return std::ranges::any_of(cost.items(), [](const Value& price) { return price[0] == "premium"; });
}

// How an object begins. From the stash, buildings and trees are complete, and wild plants are sprouts.
Value newObject(const Request& request, std::string_view type, const Value& id, bool fromStash = false) {
    const std::int64_t now = request.now;
    Value object{{"type", type}, {"id", id}};
    if (type == "building") {
        const Value row = contentOf(request, type, id);
        // A building is complete at once if it was stored before, has no building steps, or is
        // bought here for premium. All others begin as "not_builded" with no step done.
        const bool isComplete = fromStash || row["final_step"].toInt() <= 0 || costsPremium(request, row);
        object.set("state", isComplete ? idleState() : Value{{"state_id", "not_builded"}, {"data", 0}});
    } else if (type == "cropfield") {
        // A bare field has no time running, which -1 stands for. hurryCrop reads it the same way.
        object.set("state", {{"plant_time", id == "empty" ? -1 : now}});
    } else if (type == "fruit_tree") {
        const bool isGrown = fromStash || costsPremium(request, contentOf(request, type, id));
        // A tree that isn't grown yet begins with a last action at 0, while a grown one starts
        // counting now.
        object.set("state", {{"state", isGrown ? "grown" : ""}, {"level", 0}, {"last_action_time", isGrown ? now : 0}});
    } else if (type == "growable") {
        object.set("state", {{"chopped", fromStash ? -1 : 0}, {"last_modified", now}});
    }
    return object;
}

// Nothing takes the place of another object, but a crop that of its bare field.
bool hasRoom(const Player& player, int column, int row, std::string_view type) {
    const Value there = player.objectAt(column, row);
    // Without an object there, the tile itself must still exist, so nothing can be set down
    // outside the land.
    if (there.isNothing()) return player.tile(column, row).isObject();
    return type == "cropfield" && there["type"] == type && there["id"] == "empty";
}

// False when it is not placed.
bool place(Request& request, std::string_view type, bool fromStash = false) {
    const Value id = request.data["objectId"], content = contentOf(request, type, id);
    const int column = request.data["anchorColumn"].toInt(-1), row = request.data["anchorRow"].toInt(-1);
    // Every refusal comes before the payment, so a request that is turned down takes neither an
    // object from the stash nor the price.
    if (content.isNothing() || !hasRoom(request.player, column, row, type)) return false;
    // A request that names a stashed object uses up one of that kind instead of the price in the
    // content.
    if (isPaid(request))
        request.player.stash(request.data["stashedObject"], -1);
    else
        payPacket(request, content["cost"]);
    request.player.place(column, row, newObject(request, type, id, fromStash), request.content);
    return true;
}

// One that needs no walls is finished at once.
void placeBuilding(Request& request) {
    if (!place(request, "building")) return;
    // Read back from the map because newObject chose the state. Only a building that begins idle
    // is counted as finished here, and others are still to be built.
    const Value building =
        request.player.objectAt(request.data["anchorColumn"].toInt(), request.data["anchorRow"].toInt());
    if (building["state"]["state_id"] == "idle") request.count("finish_building", building["id"]);
}

void plantCrop(Request& request) {
    if (place(request, "cropfield")) request.count("plant_crop", request.data["objectId"]);
}

void plantTree(Request& request) {
    if (place(request, "fruit_tree")) request.count("plant_tree", request.data["objectId"]);
}

void placeDecoration(Request& request) {
    if (!place(request, "decoration")) return;
    const Value id = request.data["objectId"];
    const Value row = contentOf(request, "decoration", id);
    request.count("buy_decoration", id);
    // The counter goes up by the happiness of the decoration, not by one for each object placed.
    request.count("special_action", "gain_happiness", row["happiness_reward"].toInt());
    if (row["rewards"].size() > 0) request.drop(row["rewards"], "place_decoration");
}

// Seeds count as planted, not as placed. What the store has sold goes by way of the stash, too, but begins as any new
// thing of its kind.
void placeFromStash(Request& request) {
    const Value type = request.data["stashedObject"]["type"], id = request.data["objectId"];
    // The mark holds the id of what the store has just sold, and it is erased at its first use, so
    // the next object of that id counts as stored. The handlers below still find the stashed
    // object in the request, so they take it from the stash and charge nothing, but a building
    // begins without its walls.
    if (request.player.record[inHand] == id) {
        request.player.record.erase(inHand);
        if (type == "building") return placeBuilding(request);
        if (type == "decoration") return placeDecoration(request);
        if (type == "fruit_tree") return plantTree(request);
    }
    if (place(request, type.text(), true))
        request.count(type == "cropfield" && id != "empty" ? "plant_crop" : "place_from_stash", id);
}

void move(Request& request) {
    const Value& data = request.data;
    Player& player = request.player;
    const int fromColumn = data["sourceX"].toInt(-1), fromRow = data["sourceY"].toInt(-1);
    const int column = data["destinationX"].toInt(-1), row = data["destinationY"].toInt(-1);
    // Lifted before the target is checked, so that the object doesn't stand in its own way when it
    // is set down where it was.
    const Value object = player.take(fromColumn, fromRow, request.content);
    if (!object.isObject()) return;
    // The empty type matches no crop, so even a bare field blocks a move. The object then goes
    // back to its old place and nothing is counted.
    if (!hasRoom(player, column, row, {})) return player.place(fromColumn, fromRow, object, request.content);
    player.place(column, row, object, request.content);
    request.count("move_object", object["id"]);
}

// It is still the object that the request means.
bool isThere(const Request& request) {
    // Comparing the id and the type keeps a repeated or late request from taking away whatever
    // stands on that tile by now.
    const Value object = request.player.objectAt(request.column(), request.row());
    return object.isObject() && object["id"] == request.data["id"] && object["type"] == request.data["type"];
}

void moveToStash(Request& request) {
    if (!isThere(request)) return;
    const Value& data = request.data;
    // Off the land first and then into the stash, so the object isn't in both. Its state isn't
    // kept: newObject gives it a new one when it comes out again.
    request.player.take(request.column(), request.row(), request.content);
    request.player.stash(data["basic_stash_type"].text(), data["specific_type"].text(), data["id"]);
    request.count("hide_in_stash", data["id"]);
}

// A crop is sold without its field.
void sell(Request& request) {
    if (!isThere(request)) return;
    const Value object = request.player.take(request.column(), request.row(), request.content);
    // The price is that of the crop or object itself, taken from the content by type and id,
    // whatever state it is in.
    request.player.add("gold", contentOf(request, object["type"].text(), object["id"])["sell_price"].toInt());
    // People who work in the building would otherwise stay bound to one that is gone.
    if (object["type"] == "building") freeEmployees(request.player, object["id"]);
    if (object["id"] == "doghouse") request.player.state().set("remaining_mounds", 0);  // its dog has gone too
    // The tile was cleared by take, so the bare field can be set down on it. Selling a bare field
    // leaves nothing behind.
    if (object["type"] == "cropfield" && object["id"] != "empty")
        request.player.place(request.column(), request.row(), newObject(request, "cropfield", "empty"),
                             request.content);
}

}  // namespace

extern const Rules placementRules = {
    {"player", "place_building", placeBuilding},
    {"player", "place_decoration", placeDecoration},
    {"player", "plant_crop", plantCrop},
    {"player", "plant_tree", plantTree},
    {"player", "place_from_stash", placeFromStash},
    {"player", "move_tile", move},
    {"player", "move_to_stash", moveToStash},
    {"building", "sell", sell},
    {"player", "spawn_growables",
     [](Request& request) {
         // These plants are neither paid for nor counted. They begin with chopped at 0, not as the
         // sprouts that come out of the stash.
         for (const Value& spot : request.data["growables"].items())
             request.player.place(spot["column"].toInt(-1), spot["row"].toInt(-1),
                                  newObject(request, "growable", spot["id"]), request.content);
     }},
};

}  // namespace fern::sandbox
