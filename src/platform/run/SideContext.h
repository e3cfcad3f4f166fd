#pragma once

#include <functional>
#include <mutex>

namespace fern::platform {

// A second GPU context for the worker thread, which shares its objects with the one that is current when it is made.
class SideContext {
public:
    SideContext();
    ~SideContext() { destroy(); }

    // On the worker thread: the GPU has done these calls when it returns. False where the system gives no such context,
    // and after `destroy`.
    bool run(const std::function<void()>& calls);

    void destroy();  // waits for the calls that run

private:
    std::mutex mutex_;
    void* const display_;
    void* context_ = nullptr;
};

}  // namespace fern::platform
