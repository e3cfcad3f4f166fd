#include <algorithm>

#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

void placeSquirrelBox(Request& request) {
    constexpr const char* box = "squirrel_box_1";
    const Value place{{"column", request.column()}, {"row", request.row()}, {"id", box}};
    request.player.place(request.column(), request.row(), {{"type", "squirrel_box"}, {"id", box}}, request.content);
    request.player.state().set("squirrel_timestamp", request.now);
    request.say("place_squirrel_box", place);
}

void activatePond(Request& request) {
    const std::int64_t next = request.player.state()["last_fishing_activation_time"].toInt64() +
                              request.content.parameter("fishing_interval").toInt64();
    Value pond = request.player.objectAt(request.column(), request.row());
    if (next > request.now || pond["type"] != "fishing_pond") {
        request.say("pond_activation_denied", {{"next_activation_in", std::max<std::int64_t>(1, next - request.now)}});
        return;
    }
    pond.set("state", "activated");
    request.player.state().set("last_fishing_activation_time", request.now);
    request.say("pond_activation_confirmed", {{"column", request.column()}, {"row", request.row()}});
}

}  // namespace

extern const Rules wildlifeRules = {
    {"squirrel", "place_squirrel_box", placeSquirrelBox},
    {"squirrel", "save_squirrel_extra_reward",
     [](Request& request) { request.player.record.set("squirrel_reward", request.data["resource_id"]); }},
    {"squirrel", "collect_squirrel_extra_reward",
     [](Request& request) {
         const Value resource = request.player.record["squirrel_reward"];
         request.player.record.erase("squirrel_reward");
         if (resource.isText())
             request.drop(Value::list({{{"type", resource}, {"amount", 1}}}), "squirrel_extra_reward", request.data);
     }},
    {"fishing", "activate_pond", activatePond},
};

}  // namespace fern::sandbox
