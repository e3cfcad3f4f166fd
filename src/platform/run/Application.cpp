/*
 * Builds the window, stage, GPU and input and keeps them going frame by frame. run repeats live,
 * which draws a frame and sleeps until the next is due, while step moves the clock by a given time
 * without waiting; both go through runFrame. The pointer running leads instance, and with it the
 * error handler, to the current application. Input from devices passes on to the stage and the
 * input, and the GPU is visible only while drawing is wanted and the stage is active.
 */
#include "platform/run/Application.h"

#include <cstdio>
#include <SDL.h>

#include "platform/device/Device.h"
#include "platform/gpu/GlGpu.h"
#include "platform/io/Files.h"
#include "platform/run/BackgroundWork.h"
#include "platform/run/Clock.h"
#include "platform/run/Window.h"
#include "platform/run/WindowEvents.h"
#include "platform/run/Worker.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/Input.h"

namespace fern::platform {

namespace {

Application* running = nullptr;

}  // namespace

Ref<Application> Application::start(ApplicationSettings settings) {
    // First, since the package says which blocks its GPU has to read.
    Files::setRoots(settings.packageDirectory, settings.storageDirectory);
    return make<Application>(std::move(settings));
}

Application& Application::instance() {
    if (!running) throw Error("The application does not run.");
    return *running;
}

bool Application::isRunning() { return running; }

// Members are built in the order the class declares them, and here the stage needs the window, the
// GPU both, and the input the stage.
Application::Application(ApplicationSettings settings)
    : window_(std::make_unique<Window>(settings.title, settings.width, settings.height, settings.offscreen)),
      stage_(make<Stage>(window_->width(), window_->height())), gpu_(make<GlGpu>(*window_, *stage_)),
      input_(std::make_unique<Input>(stage_)), events_(std::make_unique<WindowEvents>(*this)) {
    running = this;
    HttpRequest::sleep(0);  // the network begins on this thread, before another one calls it
    Worker::whenDone = &HttpRequest::wake;
    setUncaughtErrorHandler([](const UncaughtError& error) { instance().reportError(error); });
}

Application::~Application() {
    Device::instance().dismissDialog();
    Loop::clear();
    // Taken away while running is still set, as the handler calls instance, which throws without
    // it.
    setUncaughtErrorHandler(nullptr);
    gpu_->loseContext();  // what lives on must not take the next application's textures for its own
    running = nullptr;
}

Gpu& Application::gpu() { return *gpu_; }

// --- The loop

void Application::runFrame() {
    // Each guarded step fails on its own, so a broken event handler does not cost the frame its
    // drawing.
    guarded([&] { events_->handleWaiting(); });
    if (stage_->isActive()) guarded([&] { gpu_->beginFrame(); });
    Loop::runFrame();
    guarded([&] { gpu_->finishFrame(); });
}

int Application::run() {
    while (!exiting_) live();
    return status_;
}

void Application::live() {
    runFrame();
    gpu_->showPicture();

    const double now = Clock::preciseNow();
    // With 20 ms frames, a frame due at 100 makes the next due at 120 if this one is done by then.
    // If it is already 150, the next starts at once and the lost frames are not made up.
    nextFrame_ = std::max(nextFrame_ + frameSeconds() * 1000, now);
    while (!exiting_ && nextFrame_ > Clock::preciseNow()) {
        HttpRequest::sleep(nextFrame_ - Clock::preciseNow());
        BackgroundWork::deliverAll();
    }
}

void Application::step(double seconds) {
    gpu_->showPicture();  // only now, so that the last picture can be captured between frames
    BackgroundWork::settleAll();
    Clock::advance(seconds * 1000);
    runFrame();
}

void Application::exit(int status) {
    if (exiting_) return;
    // Set before the event, so a listener that calls exit again changes nothing and the first
    // status stays.
    exiting_ = true;
    status_ = status;
    dispatchEvent("exiting");
}

void Application::reportError(const UncaughtError& error) {
    // Printed before the check below, so that an error raised while reporting another is still
    // seen.
    std::fprintf(stderr, "Uncaught error: %s%s%s\n", error.kind.c_str(), error.kind.empty() ? "" : ": ",
                 error.text.c_str());
    if (reportingError_) return;  // a listener of this event failed itself
    reportingError_ = true;
    UncaughtErrorEvent event(error);
    dispatchEvent(event);
    reportingError_ = false;
}

// --- What devices do

void Application::sendToBackground() {
    if (!stage_->active_) return;
    input_->liftAll();
    stage_->active_ = false;
    // Called with the same wish to work out the visibility anew, now that active_ has changed.
    setDrawing(drawing_);
    stage_->dispatchEvent("deactivate");
}

void Application::returnToForeground() {
    if (stage_->active_) return;
    stage_->active_ = true;
    setDrawing(drawing_);
    stage_->dispatchEvent("activate");
}

void Application::loseGpuContext() { gpu_->loseContext(); }

// --- Fingers and keys

void Application::touchDown(int id, double x, double y) { input_->touchDown(id, x, y); }
void Application::touchMove(int id, double x, double y) { input_->touchMove(id, x, y); }
void Application::touchUp(int id, double x, double y) { input_->touchUp(id, x, y); }

void Application::pressKey(int keyCode, int charCode) {
    const KeyEvent key("", keyCode, charCode);
    keyDown(key);
    // The back key went to pressBackKey and not to the input, so the input gets no release for it
    // either.
    if (keyCode != KeyEvent::back) input_->keyUp(key);
}

void Application::keyDown(const KeyEvent& key) {
    if (key.keyCode == KeyEvent::back)
        pressBackKey();
    else
        input_->keyDown(key);
}

void Application::pressBackKey() {
    if (Device::instance().isDialogOpen()) return Device::instance().dismissDialog();
    KeyEvent event("keyDown", KeyEvent::back, 0);
    stage_->dispatchEvent(event);
    // The stage gets the event first, but the result of this second dispatch alone decides whether
    // the application exits.
    if (dispatchEvent(event)) exit();
}

void Application::typeText(std::string_view text) { input_->type(text); }

Ref<Bitmap> Application::capture() { return gpu_->capture(); }

void Application::setDrawing(bool drawing) {
    // The wish is kept even in the background, so that returning to the foreground restores it.
    drawing_ = drawing;
    gpu_->setVisible(drawing && stage_->isActive());
}

}  // namespace fern::platform
