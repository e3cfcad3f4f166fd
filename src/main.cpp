/*
 * Starts the game from a terminal: checks the arguments and the package, sets up the log and the
 * facts about the device, then runs the application to its end. The exit status is 2 for missing
 * arguments, 1 for a folder without the package or for an exception, and otherwise what the
 * application returns.
 */
#include <filesystem>
#include <iostream>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "startup/Main.h"

namespace {

// Who starts the game from a terminal learns there what is wrong.
class TerminalLogger : public fern::ILogger {
public:
    void error(const std::string& line) override { std::cerr << line << std::endl; }
    void fatal(const std::string& line) override { error(line); }
};

}  // namespace

// The game alone: fern-hollow PACKAGE-FOLDER STORAGE-FOLDER [SERVER-ADDRESS]
int main(int count, char** arguments) {
    // The count includes the program's own name: two folders make 3, a server address makes 4.
    if (count < 3) {
        std::cerr << "Usage: fern-hollow PACKAGE-FOLDER STORAGE-FOLDER [SERVER-ADDRESS]\n";
        return 2;
    }
    if (count > 3) fern::BuildConfig::serverAddress = arguments[3];
    if (!std::filesystem::exists(std::filesystem::path(arguments[1]) / fern::Config::FLASH_VARS_PATH)) {
        std::cerr << arguments[1] << " is not the game's package. `./play` makes one in build/package.\n";
        return 1;
    }
    fern::Logger::addLogger(fern::make<TerminalLogger>());
    fern::platform::Device::instance().facts = fern::platform::DeviceFacts::ofThisComputer();
    try {
        const auto application =
            fern::platform::Application::start({.packageDirectory = arguments[1], .storageDirectory = arguments[2]});
        fern::Main::launch();
        // The status is kept so that G::destroy can run while the application object still exists.
        const int status = application->run();
        fern::G::destroy();
        return status;
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
