#pragma once

#include <string>

struct SDL_Window;

namespace fern::platform {

// The system's window and its GPU context.
class Window {
public:
    Window(const std::string& title, int width, int height, bool offscreen);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    int width() const { return width_; }  // of the drawn surface, in pixels
    int height() const { return height_; }

    void createContext();
    void destroyContext();
    void swap();

private:
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    int width_ = 0;
    int height_ = 0;
};

}  // namespace fern::platform
