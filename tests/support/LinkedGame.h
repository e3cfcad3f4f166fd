#pragma once

#include <filesystem>
#include <functional>

#include "platform/run/Application.h"
#include "sandbox/server/GameServer.h"

namespace fern {

// A game that plays against a real server, over loopback. The village on screen is its player state, which every action
// changes at once, as the real one does.
class LinkedGame {
public:
    // The package is ready to be changed when `prepare` is called; then the game starts.
    explicit LinkedGame(const std::function<void(LinkedGame&)>& prepare = {});
    ~LinkedGame();

    void open();   // until the player state is there
    void build();  // until it stands
    void start() {
        open();
        build();
    }

    // Plays on, and answers the questions that come up. False when the time is over first.
    bool playUntil(const std::function<bool()>& condition, double seconds = 60);
    void play(double seconds) {
        playUntil([] { return false; }, seconds);
    }

    void hear(const Value& message);  // of the server

    void sellWood();  // one piece
    int shownWood() const;
    int keptWood();  // by the server

    const std::filesystem::path folder;
    sandbox::GameServer server;
    Ref<platform::Application> application;
    std::function<void()> beforeAnswer;
    int questions = 0;
};

}  // namespace fern
