#pragma once

#include <cstdint>
#include <vector>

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
    void turnWheel(double notches);
    void handleKey(const SDL_Event& event);
    void handleWindow(const SDL_Event& event);
    void followFocus();

    int numberOf(std::int64_t finger);

    Application& application_;
    std::vector<std::int64_t> fingers_;  // as the system names them; their places are our numbers
    WheelPinch wheel_;
};

}  // namespace fern::platform
