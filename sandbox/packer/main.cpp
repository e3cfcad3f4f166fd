#include <cstdio>
#include <exception>

#include "sandbox/packer/Packer.h"
#include "sandbox/packer/sound/SoundReport.h"

// fern-pack SOURCE_DIR PACKAGE_DIR
// fern-pack --sounds PACKAGE_DIR    prints how long and how loud its sounds are
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: %s SOURCE_DIR PACKAGE_DIR, or --sounds PACKAGE_DIR\n", argv[0]);
        return 2;
    }
    try {
        if (std::string_view(argv[1]) == "--sounds") {
            std::fputs(fern::packer::tableOfSounds(argv[2]).c_str(), stdout);
            return 0;
        }
        auto report = fern::packer::pack(argv[1], argv[2]);
        for (auto& step : report.made) std::printf("packed %s\n", step.c_str());
        for (auto& error : report.errors) std::fprintf(stderr, "%s\n", error.c_str());
        return report.errors.empty() ? 0 : 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
