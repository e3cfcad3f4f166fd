#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Object.h"

namespace fern::platform {
class UncaughtErrorEvent;
}

namespace fern {

// Takes lines of the levels that it cares for.
class ILogger : public Object {
public:
    virtual void debug(const std::string&) {}
    virtual void info(const std::string&) {}
    virtual void warn(const std::string&) {}
    virtual void error(const std::string&) {}
    virtual void fatal(const std::string&) {}
};

// Hands each line to every sink, behind the player's id. The shipped game has no sinks.
class Logger {
public:
    static void debug(std::string_view message) { log(&ILogger::debug, message); }
    static void info(std::string_view message) { log(&ILogger::info, message); }
    static void warn(std::string_view message) { log(&ILogger::warn, message); }
    static void error(std::string_view message) { log(&ILogger::error, message); }
    static void fatal(std::string_view message) { log(&ILogger::fatal, message); }

    // What nobody caught. Plain texts that were thrown leave no trace.
    static void logError(platform::UncaughtErrorEvent& event);

    static void addLogger(const Ref<ILogger>& sink) { sinks_.push_back(sink); }
    template<class Sink>
    static void removeLoggerByType() {
        std::erase_if(sinks_, [](const Ref<ILogger>& sink) { return !!refCast<Sink>(sink); });
    }

private:
    using Level = void (ILogger::*)(const std::string&);
    static void log(Level level, std::string_view message);

    inline static std::vector<Ref<ILogger>> sinks_;
};

}  // namespace fern
