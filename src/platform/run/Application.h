#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Errors.h"
#include "platform/io/HttpRequest.h"
#include "platform/run/Loop.h"
#include "platform/stage/Event.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

class Bitmap;
class GlGpu;
class Gpu;
class Input;
class Window;
class WindowEvents;

struct ApplicationSettings {
    int width = 1024;
    int height = 768;
    std::string title = "Fern Hollow";
    bool offscreen = false;  // a GPU context without a display
    std::filesystem::path packageDirectory = {};
    std::filesystem::path storageDirectory = {};
};

// An error that no handler caught.
class UncaughtErrorEvent : public Event {
public:
    explicit UncaughtErrorEvent(UncaughtError error) : Event("uncaughtError"), error(std::move(error)) {}
    const UncaughtError error;
};

// The running program: one window, one stage, one loop.
//
// A frame brings input, then the stage's "enterFrame", tweens and delayed calls, timers, and last the results of files,
// network, sound and devices. An error ends only the handler that it left.
//
// Events: "keyDown" of the back key (its default action leaves the application), "uncaughtError", "exiting".
class Application : public EventTarget {
public:
    static Ref<Application> start(ApplicationSettings settings);
    static Application& instance();  // throws while there is none
    static bool isRunning();
    ~Application() override;

    Stage& stage() { return *stage_; }
    Gpu& gpu();

    int run();    // in real time, until `exit`
    void live();  // one frame of that
    // One frame of driven time. Waits for network answers that are on their way, so that scripts are repeatable.
    void step() { step(frameSeconds()); }
    void step(double seconds);
    double frameSeconds() const { return stage_->isActive() ? 1.0 / 30 : 1.0 / 4; }  // slower while nobody looks
    void exit(int status = 0);
    bool isExiting() const { return exiting_; }

    // --- What devices do to applications, on command
    void sendToBackground();
    void returnToForeground();
    void loseGpuContext();
    static void setNetworkReachable(bool reachable) { HttpRequest::setNetworkReachable(reachable); }
    static bool isNetworkReachable() { return HttpRequest::isNetworkReachable(); }

    // Fingers and keys, as the window would report them.
    void touchDown(int id, double x, double y);
    void touchMove(int id, double x, double y);
    void touchUp(int id, double x, double y);
    void pressKey(int keyCode, int charCode = 0);
    void typeText(std::string_view text);

    // What a player sees now: the game's picture with the display list above it.
    Ref<Bitmap> capture();
    // Off for those who look only now and then: the frames in between are not drawn.
    void setDrawing(bool drawing);

private:
    friend class WindowEvents;
    template<class T, class... A>
    friend auto fern::make(A&&...);
    explicit Application(ApplicationSettings settings);

    void runFrame();
    void keyDown(const KeyEvent& key);
    void pressBackKey();
    void reportError(const UncaughtError& error);

    std::unique_ptr<Window> window_;
    Ref<Stage> stage_;
    Ref<GlGpu> gpu_;
    std::unique_ptr<Input> input_;
    std::unique_ptr<WindowEvents> events_;
    double nextFrame_ = 0;  // when it is due, in real time
    bool drawing_ = true;
    bool exiting_ = false;
    bool reportingError_ = false;
    int status_ = 0;
};

}  // namespace fern::platform
