#pragma once

#include <functional>
#include <mutex>

struct SDL_Window;

namespace fern::platform {

// A second GPU context for the worker thread, which shares its objects with the window's.
class SideContext {
public:
    explicit SideContext(SDL_Window* window);  // whose own context is current, and stays so
    ~SideContext() { destroy(); }

    // On the worker thread: the GPU has done these calls when it returns. False where the system gives no such context,
    // and after `destroy`.
    bool run(const std::function<void()>& calls);

    void destroy();  // waits for the calls that run

private:
    std::mutex mutex_;
    void* context_ = nullptr;
};

}  // namespace fern::platform
