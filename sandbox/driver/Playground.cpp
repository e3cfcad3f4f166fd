#include "sandbox/driver/Playground.h"

#include <chrono>
#include <cstdlib>
#include <iostream>

#include "core/BuildConfig.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "startup/Main.h"

namespace fern::sandbox {

namespace {

// A script may be shown in a window, too.
bool hasDisplay() {
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    return driver && std::string_view(driver) != "offscreen";
}

// The game keeps no log of its own. Here somebody wants to know what is wrong with it, or with its content.
class Complaints : public ILogger {
public:
    void error(const std::string& line) override { std::cerr << line << std::endl; }
    void fatal(const std::string& line) override { error(line); }
};

}  // namespace

Playground::Playground(const PlaygroundSettings& settings)
    : server_({settings.package / "content", settings.folder / "players", settings.newcomer}),
      isWatched_(!settings.offscreen || !platform::Clock::isDriven() || hasDisplay()) {
    server_.start();
    const std::string address = server_.address();
    BuildConfig::serverAddress = address;
    BuildConfig::analyticsHost = address + "stats";
    BuildConfig::staticURL = address + "static/";
    BuildConfig::newsCenterURL = address + "news";
    BuildConfig::notifierURL = address + "notifier";

    // The game knows its player by the device.
    platform::Device::instance().facts.uniqueIdentifier = settings.player;
    application_ = platform::Application::start({.width = settings.width,
                                                 .height = settings.height,
                                                 .offscreen = settings.offscreen,
                                                 .packageDirectory = settings.package,
                                                 .storageDirectory = settings.folder / "storage" / settings.player});
    application_->setDrawing(isWatched_);
    application_->addEventListener("uncaughtError", unowned([this](platform::UncaughtErrorEvent& event) {
                                       if (failure_.empty()) failure_ = event.error.text;
                                   }));
    Logger::addLogger(make<Complaints>());
}

Playground::~Playground() {
    G::destroy();
    Logger::removeLoggerByType<Complaints>();
}

void Playground::openGame() { Main::launch(); }

void Playground::playFrame() {
    const auto begin = std::chrono::steady_clock::now();
    platform::Clock::isDriven() ? application_->step() : application_->live();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    frameMilliseconds_ += (taken.count() - frameMilliseconds_) / 10;
    if (!failure_.empty()) throw Error("Something in the game failed: " + std::exchange(failure_, {}));
}

Ref<platform::Bitmap> Playground::picture() {
    application_->setDrawing(true);
    playFrame();
    application_->setDrawing(isWatched_);
    return application_->capture();
}

void Playground::play(double seconds) {
    playUntil([] { return false; }, seconds);
}

bool Playground::playUntil(const std::function<bool()>& condition, double seconds) {
    const double end = platform::Clock::preciseNow() + seconds * 1000;
    while (!condition()) {
        if (platform::Clock::preciseNow() >= end) return false;
        playFrame();
    }
    return true;
}

}  // namespace fern::sandbox
