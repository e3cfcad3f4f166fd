#pragma once

#include "platform/base/Object.h"

namespace fern::platform {
class Application;
class Stage;
}  // namespace fern::platform

namespace fern {

// Sends uncaught errors to the log, and opens the developers' sinks when `enable` is not 0.
struct LoggerInitializer {
    LoggerInitializer(platform::Application& application, const Ref<platform::Stage>& stage, int enable);
};

}  // namespace fern
