/*
 * Adds the sinks first if they are wanted, then routes the application's uncaught errors to
 * Logger::logError.
 */
#include "core/log/LoggerInitializer.h"

#include "core/log/Logger.h"
#include "core/log/PopupLogger.h"
#include "core/log/TextFieldLogger.h"
#include "platform/run/Application.h"

namespace fern {

LoggerInitializer::LoggerInitializer(platform::Application& application, const Ref<platform::Stage>& stage,
                                     int enable) {
    if (enable != 0) {
        Logger::addLogger(make<TextFieldLogger>(stage));
        Logger::addLogger(make<PopupLogger>(stage));
    }
    // Registered whatever `enable` is: while there are no sinks, Logger::log simply returns.
    application.addEventListener("uncaughtError", unowned(&Logger::logError));
}

}  // namespace fern
