/*
 * Puts the player's id and a tab before a message and calls one ILogger method, chosen by member
 * pointer, on each sink.
 */
#include "core/log/Logger.h"

#include "core/Config.h"
#include "core/G.h"
#include "platform/run/Application.h"

namespace fern {

void Logger::log(Level level, std::string_view message) {
    if (sinks_.empty()) return;
    const std::string line = (G::cfg ? G::cfg->getPlayerId() : "") + "\t" + std::string(message);
    // Runs over a copy, so a sink may add or remove sinks while it handles the line.
    for (const Ref<ILogger>& sink : std::vector(sinks_)) (sink.get()->*level)(line);
}

void Logger::logError(platform::UncaughtErrorEvent& event) {
    if (!event.error.kind.empty()) error(event.error.kind + ": " + event.error.text + event.error.stack);
}

}  // namespace fern
