#include <thread>

#include "platform/io/Formats.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// Plays on until the game has the message. The server is in no hurry, but game time may pass fast.
void send(Playground& playground, const Value& message) {
    playground.server().send(message);
    const auto heard = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return !playground.server().hasPushes();
    };
    if (!playground.playUntil(heard, patience)) throw Error("The game does not listen to the server.");
    playground.playFrame();
}

void failNext(Playground& playground, Line& line) {
    static const std::map<std::string, Fault> faults = {{"request-lost", Fault::requestLost},
                                                        {"answer-lost", Fault::answerLost},
                                                        {"answer-cut", Fault::answerCut},
                                                        {"answer-late", Fault::answerLate},
                                                        {"error", Fault::errorStatus}};
    const auto fault = faults.find(line.takeWord("a fault"));
    if (fault == faults.end()) throw Error("There is no such fault.");
    playground.server().failNext(fault->second, line.takeWord("an action"));
}

void server(Playground& playground, Line& line) {
    const std::string order = line.takeWord("an order");
    if (order == "stop")
        playground.server().stop();
    else if (order == "start")
        playground.server().start();
    else if (order == "fail")
        failNext(playground, line);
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
