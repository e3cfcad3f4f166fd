/*
 * Runs the game beside its own server and drives it frame by frame. Tapping, dragging, waiting and
 * taking pictures all advance through playFrame, which steps the application and then gathers what
 * has gone wrong. Complaints come from the log, from uncaught errors and from the server, and meet
 * in hear, which keeps the first unexpected one until playFrame throws it. A frame needs an
 * application, so after closeGame none may be played before openGame.
 */
#include "sandbox/driver/Playground.h"

#include <chrono>
#include <cstdlib>
#include <iostream>

#include "core/BuildConfig.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/device/Device.h"
#include "platform/gpu/GlGpu.h"
#include "platform/run/Clock.h"
#include "sandbox/outside/publisher/StandInPublisher.h"
#include "sandbox/server/ContentFiles.h"
#include "startup/Main.h"

namespace fern::sandbox {

namespace {

constexpr int finger = 0;

// A script may be shown in a window, too.
bool hasDisplay() {
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    return driver && std::string_view(driver) != "offscreen";
}

}  // namespace

// The game keeps no log of its own. Here somebody wants to know what is wrong with it, or with its content.
class Playground::Complaints : public ILogger {
public:
    explicit Complaints(Playground& playground) : playground_(playground) {}

    void warn(const std::string& line) override {
        if (line.find("failed with IO error") != line.npos) error(line);  // the renderer misses a file
    }
    void error(const std::string& line) override {
        if (!playground_.judge) std::cerr << line << std::endl;
        playground_.hear(line);
    }
    void fatal(const std::string& line) override { error(line); }

private:
    Playground& playground_;
};

// Drawing is spared only when the game is offscreen, the clock is driven and there is no display.
Playground::Playground(const PlaygroundSettings& settings)
    : settings_(settings),
      server_({settings.package / "content", settings.folder / "players", settings.beginning, settings.newcomer}),
      outside_(settings.folder / "outside" / settings.player),
      isWatched_(!settings.offscreen || !platform::Clock::isDriven() || hasDisplay()) {
    server_.start();
    const ContentFiles content(settings.package / "content");
    outside_.publisher->store->stock(content.rows(Tables::IAP_SHOP));
    outside_.publisher->stockDeals(content.rows("publisher_deals"));

    // The paths are appended without a separator, so the address has to end in a slash.
    const std::string address = server_.address();
    BuildConfig::serverAddress = address;
    BuildConfig::analyticsHost = address + "stats";
    BuildConfig::staticURL = address + "static/";
    BuildConfig::newsCenterURL = address + "news";
    BuildConfig::graphURL = address + "graph";
    BuildConfig::notifierURL = address + "notifier";

    // The game knows its player by the device.
    platform::Device::instance().facts.uniqueIdentifier = settings.player;
    // Added before the start, so that complaints of the start itself are heard; the first frame
    // throws them.
    Logger::addLogger(make<Complaints>(*this));
    startApplication();
}

Playground::~Playground() {
    G::destroy();
    // Removed after the game is destroyed, so that what is logged meanwhile is still heard, but
    // before this playground goes, to which it holds a reference.
    Logger::removeLoggerByType<Complaints>();
}

void Playground::startApplication() {
    application_ = platform::Application::start({.width = settings_.width,
                                                 .height = settings_.height,
                                                 .offscreen = settings_.offscreen,
                                                 .packageDirectory = settings_.package,
                                                 .storageDirectory = settings_.folder / "storage" / settings_.player});
    application_->setDrawing(isWatched_);
    application_->addEventListener("uncaughtError",
                                   unowned([this](platform::UncaughtErrorEvent& event) { hear(event.error.text); }));
}

void Playground::openGame() {
    if (!application_) startApplication();
    Main::launch();
}

void Playground::closeGame() {
    G::destroy();
    application_ = nullptr;
}

void Playground::changeDevice(const std::string& player) {
    closeGame();
    // Both are changed before the game opens again, as startApplication takes the storage folder
    // from the player.
    settings_.player = player;
    platform::Device::instance().facts.uniqueIdentifier = player;
    openGame();
}

void Playground::hear(const std::string& complaint) {
    // A judge gets the expected complaints too, and nothing is kept for playFrame to throw.
    if (judge) return judge(complaint);
    if (failure_.empty() && !expects(complaint)) failure_ = complaint;
}

bool Playground::expects(const std::string& complaint) const {
    // Any part of a complaint may match, so an empty text would allow them all.
    return std::ranges::any_of(allowed_, [&](const std::string& text) { return complaint.find(text) != text.npos; });
}

void Playground::playFrame() {
    const auto begin = std::chrono::steady_clock::now();
    platform::Clock::isDriven() ? application_->step() : application_->live();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    // A moving average that goes a tenth of the way to each new value: from 0, two frames of 20 ms
    // give 2 and then 3.8.
    frameMilliseconds_ += (taken.count() - frameMilliseconds_) / 10;
    if (afterFrame) afterFrame();
    if (G::popwMgr && G::popwMgr->showsWindow()) windowsSeen_.insert(G::popwMgr->currentPopup()->windowTypeName);
    for (const std::string& complaint : server_.takeComplaints()) hear(complaint);
    // Emptied as it is thrown, so that a caller who catches it can play on.
    if (!failure_.empty()) throw Complaint("Something in the game failed: " + std::exchange(failure_, {}));
}

void Playground::tap(Point place) {
    application_->touchDown(finger, place.x, place.y);
    playFrame();
    application_->touchUp(finger, place.x, place.y);
    playFrame();
}

void Playground::drag(Point from, Point to, double seconds) {
    application_->touchDown(finger, from.x, from.y);
    playFrame();
    overTime(seconds, [&](double share) {
        application_->touchMove(finger, std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share));
    });
    application_->touchUp(finger, to.x, to.y);
    playFrame();
}

void Playground::overTime(double seconds, const std::function<void(double share)>& move) {
    // Thirty frames to the second, and at least one: 0.5 s gives 15 with shares from 1/15 to 1,
    // and 0 s gives one with the share 1.
    const int frames = std::max(int(seconds * 30 + 0.5), 1);
    for (int frame = 1; frame <= frames; ++frame) {
        move(double(frame) / frames);
        playFrame();
    }
}

Ref<platform::Bitmap> Playground::picture() {
    const auto& gpu = static_cast<const platform::GlGpu&>(application_->gpu());
    const int drawn = gpu.drawnPictures();
    application_->setDrawing(true);
    // The game goes on meanwhile, by three frames at most, until the count of drawn pictures
    // changes.
    for (int frame = 0; frame < 3 && gpu.drawnPictures() == drawn; ++frame)
        playFrame();  // a reload draws none at first
    application_->setDrawing(isWatched_);
    return application_->capture();
}

void Playground::play(double seconds) {
    playUntil([] { return false; }, seconds);
}

bool Playground::playUntil(const std::function<bool()>& condition, double seconds) {
    const double end = platform::Clock::preciseNow() + seconds * 1000;
    while (!condition()) {
        // Looked at after the condition, so one that comes true in the last frame still counts,
        // and 0 seconds test it once without a frame.
        if (platform::Clock::preciseNow() >= end) return false;
        playFrame();
    }
    return true;
}

}  // namespace fern::sandbox
