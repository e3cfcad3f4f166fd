#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <string>

#include "platform/run/Application.h"
#include "sandbox/driver/Album.h"
#include "sandbox/outside/Outside.h"
#include "sandbox/server/GameServer.h"

namespace fern::sandbox {

struct PlaygroundSettings {
    int width = 1024;
    int height = 768;
    std::string player = "player";
    std::string beginning = "settled";  // or "new"
    std::string newcomer = "{}";        // members over those of the state that new players get
    std::string album;                  // the folder of its pictures, if it has one of its own
    bool offscreen = false;
    std::filesystem::path package = "build/package";
    std::filesystem::path folder = "build/play";  // what the game and the server keep
};

// What the game or its server has complained of. No script passes over it.
class Complaint : public Error {
    using Error::Error;
};

// The game in its sandbox: the application, and the server that it talks to on the same clock.
class Playground {
public:
    explicit Playground(const PlaygroundSettings& settings);
    ~Playground();

    platform::Application& application() { return *application_; }
    platform::Stage& stage() { return application_->stage(); }
    GameServer& server() { return server_; }
    Outside& outside() { return outside_; }
    Album& album() { return album_; }

    void openGame();
    void closeGame();                              // without a word, as a phone does; the server goes on
    void changeDevice(const std::string& player);  // closes the game, and opens it on that of another player

    // --- Driven time. The game lives on when a part of it fails, but whoever drives it hears of it: a frame
    //     throws after an uncaught error, and after a complaint of the game or the server.
    void allow(std::string text) { allowed_.push_back(std::move(text)); }  // complaints that hold it are expected
    bool expects(const std::string& complaint) const;
    std::function<void(const std::string& complaint)> judge;  // while there is one, it gets them all instead
    void playFrame();
    std::function<void()> afterFrame;  // for who measures them
    void play(double seconds);
    bool playUntil(const std::function<bool()>& condition, double seconds);
    void tap(Point place);
    void drag(Point from, Point to, double seconds);
    void overTime(double seconds, const std::function<void(double share)>& move);  // once a frame, and at the end
    Ref<platform::Bitmap> picture();                                 // what a player sees after the next frame
    double frameMilliseconds() const { return frameMilliseconds_; }  // real ones, on average of late
    std::map<std::string, double> noted;                             // figures, to be compared later
    const std::set<std::string>& windowsSeen() const { return windowsSeen_; }

private:
    class Complaints;

    void startApplication();
    void hear(const std::string& complaint);

    PlaygroundSettings settings_;
    GameServer server_;
    Outside outside_;
    Album album_{settings_.album};
    Ref<platform::Application> application_;
    bool isWatched_;  // otherwise only the pictures that somebody wants are drawn
    double frameMilliseconds_ = 0;
    std::string failure_;  // the first that has not been thrown yet
    std::vector<std::string> allowed_;
    std::set<std::string> windowsSeen_;
};

}  // namespace fern::sandbox
