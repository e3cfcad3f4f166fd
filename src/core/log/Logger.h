#pragma once

#include <string_view>

namespace fern {

// Placeholder: the sinks that lines are written to.
class Logger {
public:
    static void debug(std::string_view) {}
    static void info(std::string_view) {}
    static void warn(std::string_view) {}
    static void error(std::string_view) {}
    static void fatal(std::string_view) {}
};

}  // namespace fern
