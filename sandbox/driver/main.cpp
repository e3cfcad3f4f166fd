#include <cstdlib>
#include <iostream>

#include "sandbox/driver/Playground.h"
#include "sandbox/driver/Script.h"

// fern-driver [SCRIPT]: plays the script without a display, or opens the game.
int main(int count, char** arguments) {
    if (count > 1) {
        setenv("ALSOFT_DRIVERS", "null", 0);  // a script runs faster than sound
        return fern::sandbox::playScript(arguments[1]) ? 0 : 1;
    }
    try {
        fern::sandbox::Playground playground({});
        playground.openGame();
        return playground.application().run();
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
