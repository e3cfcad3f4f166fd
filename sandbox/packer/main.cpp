/*
 * Turns command line arguments into one of two jobs: packing a source directory into a package, or
 * printing a table of a package's sounds. Results go to stdout and errors to stderr.
 */
#include <cstdio>
#include <exception>

#include "sandbox/packer/Packer.h"
#include "sandbox/packer/sound/SoundReport.h"

// fern-pack SOURCE_DIR PACKAGE_DIR [phones]
// fern-pack --sounds PACKAGE_DIR    prints how long and how loud its sounds are
int main(int argc, char** argv) {
    const bool isForPhones = argc == 4 && std::string_view(argv[3]) == "phones";
    // `--sounds PACKAGE_DIR` is also two arguments, so it passes this check and is told apart
    // below.
    if (argc != 3 && !isForPhones) {
        std::fprintf(stderr, "Usage: %s SOURCE_DIR PACKAGE_DIR [phones], or --sounds PACKAGE_DIR\n", argv[0]);
        return 2;
    }
    try {
        if (std::string_view(argv[1]) == "--sounds") {
            std::fputs(fern::packer::tableOfSounds(argv[2]).c_str(), stdout);
            return 0;
        }
        using fern::packer::Devices;
        auto report = fern::packer::pack(argv[1], argv[2], isForPhones ? Devices::phones : Devices::desktops);
        for (auto& step : report.made) std::printf("packed %s\n", step.c_str());
        for (auto& error : report.errors) std::fprintf(stderr, "%s\n", error.c_str());
        // Errors that `pack` collects give 1, as an exception does; wrong usage gives 2.
        return report.errors.empty() ? 0 : 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
