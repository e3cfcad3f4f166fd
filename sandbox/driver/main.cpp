#include <cstdlib>
#include <iostream>

#include "core/BuildConfig.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "sandbox/driver/Playground.h"
#include "sandbox/driver/Script.h"

// fern-driver [--settled | SCRIPT]: opens the game, or plays the script without a display.
int main(int count, char** arguments) {
    const bool isSettled = count > 1 && std::string_view(arguments[1]) == "--settled";
    if (count > 1 && !isSettled) {
        setenv("ALSOFT_DRIVERS", "null", 0);                     // a script runs faster than sound
        fern::platform::Application::setNetworkReachable(true);  // and alike on every machine
        return fern::sandbox::playScript(arguments[1]) ? 0 : 1;
    }
    fern::BuildConfig::publisherOnDesktop = true;  // the bank sells through its store
    fern::platform::Device::instance().facts = fern::platform::DeviceFacts::ofThisComputer();
    try {
        fern::sandbox::Playground playground(
            {.player = isSettled ? "settler" : "player", .beginning = isSettled ? "settled" : "new"});
        playground.openGame();
        return playground.application().run();
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
