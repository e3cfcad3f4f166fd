#pragma once

#include "platform/run/WheelPinch.h"

union SDL_Event;

namespace fern::platform {

class Application;

// Hands what the system's window reports to the application.
class WindowEvents {
public:
    explicit WindowEvents(Application& application);

    void handleWaiting();

private:
    void handle(const SDL_Event& event);
    void handlePointer(const SDL_Event& event);
    void handleKey(const SDL_Event& event);
    void handleWindow(const SDL_Event& event);
    void followFocus();

    Application& application_;
    WheelPinch wheel_;
};

}  // namespace fern::platform
