/*
 * Answers two gacha requests: a draw at the stone circle, and the exchange of a completed
 * collection for its rewards. A draw finds the circle on the player's map, is free or charged for
 * depending on the time since the draw before, and brings either a prize or one more menhir. The
 * number of menhirs and the time of the draw are kept in the circle's own state, the number of
 * attempts with the player.
 */
#include "platform/base/Chance.h"
#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

constexpr int mostMenhirs = 5;

Value findCircle(const Request& request) {
    for (const Value& tile : request.player.state()["game_map"].items())
        if (const Value object = tile["value"]["objects"][0];
            object["type"] == "building" &&
            request.content.row(Tables::BUILDINGS, object["id"])["building_type"] == "stonehenge")
            return object;
    return {};
}

void draw(Request& request) {
    Value circle = findCircle(request);
    // Without a circle nothing is charged, and the answer is an empty list.
    if (circle.isNothing()) return request.say("gacha_reward", {{"rewards", Value::list()}});

    const ContentFiles& content = request.content;
    const Value saved = circle["state"]["data"], prizes = content.parameter("stone_circle_rewards");
    const int menhirs = saved["menhir_count"].toInt();
    // Menhirs shorten the wait: with a cooldown of 1000 s and a speedup of 100 s, three of them
    // leave 700 s.
    const std::int64_t chargingTime = content.parameter("stonehenge_cooldown_time").toInt64() -
                                      menhirs * content.parameter("menhir_speedup_rate").toInt64();
    // The game was told the time in whole seconds, and may be ahead by a part of one.
    if (saved["previous_draw"].toInt64() <= request.askedAt + 1 - chargingTime)
        request.player.setAmount("gacha_attempt", 0);
    else
        request.player.charge(content.parameter("gacha_draw_cost"));
    // A free draw has just reset the count and so becomes attempt 1; paid ones go on with 2, 3 and
    // so on.
    request.player.add("gacha_attempt", 1);
    request.count("special_action", "draw_gacha");

    // The limit is tested first, so the list is not indexed beyond it. If menhir_draws began with
    // 3 and 5, the first menhir would come on attempt 3 and the second on attempt 5.
    const bool isMenhir = menhirs < mostMenhirs &&
                          request.player.amount("gacha_attempt") == content.parameter("menhir_draws")[menhirs].toInt();
    const Value reward =
        isMenhir ? Value{{"type", Value::list({"menhir", "stonehenge", "stonehenge", "menhir"})}, {"amount", 1}}
                 : prizes[Chance::below(prizes.size())];
    // A menhir is not given as goods. It only raises the count saved below.
    if (!isMenhir) request.player.give(Value::list({reward}), content);
    // Paid draws are stamped too, so each draw starts the wait for a free one again.
    circle.set("state", {{"state_id", "idle"},
                         {"data", {{"menhir_count", menhirs + int(isMenhir)}, {"previous_draw", request.askedAt}}}});
    request.say("gacha_reward", {{"rewards", Value::list({reward})}});
}

void completeCollection(Request& request) {
    const Value collection = request.content.row(Tables::GACHA_COLLECTIONS, request.data["collection_id"]);
    for (const Value& element : collection["elements"].items()) request.player.add(element.text(), -1);
    request.drop(collection["rewards"], "gacha_collection");
}

}  // namespace

extern const Rules stoneCircleRules = {
    {"gacha", "request_reward", draw},
    {"gacha", "complete_gacha_collection", completeCollection},
};

}  // namespace fern::sandbox
