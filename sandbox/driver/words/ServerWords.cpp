/*
 * Carries out script lines that begin with "server": the next word picks an order, and helpers
 * take their own arguments from the rest of the same line. Some orders switch the playground's
 * server or plan faults in it, others change a player's state or push messages to the game. The
 * pushing orders return only once the server has no pushes left, so the next script line meets a
 * game that has already taken them.
 */
#include "platform/io/Formats.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// Plays on until the game has the message.
void awaitPushes(Playground& playground) {
    // Server time comes before the question in each poll, so the answer reflects what that turn
    // has done.
    const auto heard = [&] {
        giveServerTime();
        return !playground.server().hasPushes();
    };
    if (!playground.playUntil(heard, patience)) throw Error("The game does not listen to the server.");
}

void send(Playground& playground, const Value& message) {
    playground.server().send(message);
    awaitPushes(playground);
}

void fail(Playground& playground, Line& line) {
    static const std::map<std::string, Fault> faults = {
        {"request-lost", Fault::requestLost}, {"answer-lost", Fault::answerLost}, {"answer-cut", Fault::answerCut},
        {"answer-late", Fault::answerLate},   {"error", Fault::errorStatus},      {"web-page", Fault::webPage}};
    const auto fault = faults.find(line.takeWord("a fault"));
    if (fault == faults.end()) throw Error("There is no such fault.");
    const std::string request = line.takeWord("an action or a number");
    // A word that reads as a number goes to failNth, so "answer-late 3" calls it with 3; a
    // fraction would be cut off. Another word is taken as the name of an action.
    if (double number = 0; readNumber(request, number))
        playground.server().failNth(fault->second, int(number));
    else
        playground.server().failNext(fault->second, request);
}

void change(Playground& playground, Line& line) {
    const std::string player = line.takeWord("a player's id");
    playground.server().change(player, readJson(line.takeRest("members of the player state")));
}

void fillCrate(Playground& playground, Line& line) {
    const std::string owner = line.takeWord("a player's id"), index = line.takeWord("a crate's number");
    const Value state = playground.server().state(owner);
    // Only the first object of each tile is looked at, and the first harbour ends the search.
    // Column, row and start_loading are copied from the owner's present state, so the message
    // matches the loading which that state holds.
    for (const Value& tile : state["game_map"].items())
        if (const Value object = tile["value"]["objects"][0]; object["id"] == "harbour") {
            playground.server().hearFrom("FH-DE-docker", "trading_buildings", "friend_loading",
                                         {{"column", tile["key"][0]},
                                          {"row", tile["key"][1]},
                                          {"friend_id", owner},
                                          {"index", index},
                                          {"start_loading", object["state"]["data"][0][1]}});
            return awaitPushes(playground);
        }
    throw Error("This player has no harbour.");
}

void server(Playground& playground, Line& line) {
    const std::string order = line.takeWord("an order");
    if (order == "stop")
        playground.server().stop();
    else if (order == "start")
        playground.server().start();
    else if (order == "aloud")
        playground.server().speakAloud();
    else if (order == "fail")
        fail(playground, line);
    else if (order == "change")
        change(playground, line);
    else if (order == "fill-crate")
        fillCrate(playground, line);
    else if (order == "send")
        send(playground, readJson(line.takeRest("a message")));
    else
        throw Error("The server does not know \"" + order + "\".");
}

}  // namespace

extern const Words serverWords = {
    .lines =
        {
            {"server", server},
        },
};

}  // namespace fern::sandbox
