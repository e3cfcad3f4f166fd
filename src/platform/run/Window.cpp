#include "platform/run/Window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <string_view>

#include "platform/base/Errors.h"
#include "platform/run/Clock.h"
#include "platform/run/SideContext.h"

namespace fern::platform {

namespace {

[[noreturn]] void fail(const char* what) { throw Error(std::string(what) + ": " + SDL_GetError()); }

// Where there is no display, the library draws out of sight without a word.
bool isHiddenUnasked() {
    return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER");
}

}  // namespace

Window::Window(const std::string& title, int width, int height, bool offscreen) {
    if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // a stuck game must still end when the system says so
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");    // as on phones: it has contexts without a window
    SDL_SetMainReady();
    if (SDL_Init(SDL_INIT_VIDEO) != 0) fail("No display can be opened");
    if (!offscreen && isHiddenUnasked()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw Error("There is no display to open a window on.");
    }

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL);
    if (!window_) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        fail("No window can be opened");
    }
    createContext();
    SDL_GL_GetDrawableSize(window_, &width_, &height_);
}

Window::~Window() {
    destroyContext();
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::createContext() {
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) fail("The GPU gives no context");
    sideContext_ = std::make_shared<SideContext>();
    SDL_GL_SetSwapInterval(Clock::isDriven() ? 0 : 1);
}

void Window::destroyContext() {
    sideContext_->destroy();
    if (context_) SDL_GL_DeleteContext(context_);
    context_ = nullptr;
}

void Window::swap() {
    glFlush();  // without a display the swap does not, and the driver hoards what it has yet to draw
    SDL_GL_SwapWindow(window_);
}

}  // namespace fern::platform
