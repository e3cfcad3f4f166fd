#pragma once

#include <memory>
#include <string>

struct SDL_Window;

namespace fern::platform {

class SideContext;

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
    const std::shared_ptr<SideContext>& sideContext() const { return sideContext_; }  // ends with the context

private:
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::shared_ptr<SideContext> sideContext_;
    int width_ = 0;
    int height_ = 0;
};

}  // namespace fern::platform
