/*
 * Makes GPU calls on another thread through a context of its own; one mutex keeps `run` and
 * `destroy` apart.
 */
#include "platform/run/SideContext.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <utility>

namespace fern::platform {

// Not through SDL, which makes no context current without a window.
SideContext::SideContext() : display_(eglGetCurrentDisplay()) {
    constexpr EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    if (display_) context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, eglGetCurrentContext(), version);
}

bool SideContext::run(const std::function<void()>& calls) {
    const std::lock_guard lock(mutex_);
    if (!context_ || !eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_)) return false;
    calls();
    // Waits for the GPU, so that the other context finds the shared objects finished.
    glFinish();
    // Leaves no context current on this thread, so that `destroy` can free it at once.
    eglReleaseThread();
    return true;
}

void SideContext::destroy() {
    const std::lock_guard lock(mutex_);
    if (context_) eglDestroyContext(display_, std::exchange(context_, nullptr));
}

}  // namespace fern::platform
