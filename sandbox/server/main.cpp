/*
 * Runs the game server as a process of its own: it starts the server on the folders and port from
 * the command line, prints the address and sleeps until told to end. Wrong usage returns 2, a
 * failure 1.
 */
#include <charconv>
#include <csignal>
#include <iostream>

#include "platform/base/Errors.h"
#include "sandbox/server/GameServer.h"

namespace {

int readPort(std::string_view text) {
    std::uint16_t port = 0;
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), port);
    // The type sets the upper limit, so 65536 fails as out of range. The check of the end refuses
    // "80x", of which only the 80 was read.
    if (failure != std::errc() || end != text.data() + text.size())
        throw fern::Error("\"" + std::string(text) + "\" is not a port: a number up to 65535.");
    return port;
}

}  // namespace

// The game server alone: fern-server CONTENT-FOLDER PLAYERS-FOLDER [PORT]
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "Usage: fern-server CONTENT-FOLDER PLAYERS-FOLDER [PORT]\n";
        return 2;
    }
    // Blocked before the server exists, because new threads inherit the mask. Otherwise a signal
    // could end the process instead of waiting for sigwait.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    try {
        fern::sandbox::GameServer server({.content = arguments[1],
                                          .players = arguments[2],
                                          .beginning = "new",
                                          .port = count > 3 ? readPort(arguments[3]) : 0});
        server.start();
        std::cout << server.address() << std::endl;

        int signal = 0;
        // Leaving the block after this destroys the server before the process ends.
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
