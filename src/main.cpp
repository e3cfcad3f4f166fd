#include <iostream>

#include "core/BuildConfig.h"
#include "core/G.h"
#include "platform/run/Application.h"
#include "startup/Main.h"

// The game alone: fern-hollow PACKAGE-FOLDER STORAGE-FOLDER [SERVER-ADDRESS]
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "Usage: fern-hollow PACKAGE-FOLDER STORAGE-FOLDER [SERVER-ADDRESS]\n";
        return 2;
    }
    if (count > 3) fern::BuildConfig::serverAddress = arguments[3];
    try {
        const auto application =
            fern::platform::Application::start({.packageDirectory = arguments[1], .storageDirectory = arguments[2]});
        fern::Main::launch();
        const int status = application->run();
        fern::G::destroy();
        return status;
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
