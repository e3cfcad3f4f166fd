#include "platform/run/SideContext.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <utility>

namespace fern::platform {

SideContext::SideContext(SDL_Window* window) {
    const SDL_GLContext own = SDL_GL_GetCurrentContext();
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
    context_ = SDL_GL_CreateContext(window);
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
    SDL_GL_MakeCurrent(window, own);
}

bool SideContext::run(const std::function<void()>& calls) {
    const std::lock_guard lock(mutex_);
    if (!context_ || SDL_GL_MakeCurrent(nullptr, context_) != 0) return false;
    calls();
    glFinish();
    SDL_GL_MakeCurrent(nullptr, nullptr);
    return true;
}

void SideContext::destroy() {
    const std::lock_guard lock(mutex_);
    if (context_) SDL_GL_DeleteContext(std::exchange(context_, nullptr));
}

}  // namespace fern::platform
