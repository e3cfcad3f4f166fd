#include <csignal>
#include <iostream>

#include "sandbox/server/GameServer.h"

// The game server alone: fern-server CONTENT-FOLDER PLAYERS-FOLDER [PORT]
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "Usage: fern-server CONTENT-FOLDER PLAYERS-FOLDER [PORT]\n";
        return 2;
    }
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    fern::sandbox::GameServer server(
        {.content = arguments[1], .players = arguments[2], .port = count > 3 ? std::atoi(arguments[3]) : 0});
    server.start();
    std::cout << server.address() << std::endl;

    int signal = 0;
    sigwait(&ends, &signal);
}
