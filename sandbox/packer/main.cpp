#include <cstdio>
#include <exception>

#include "sandbox/packer/Packer.h"

// fern-pack SOURCE_DIR OUTPUT_DIR
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: %s SOURCE_DIR OUTPUT_DIR\n", argv[0]);
        return 2;
    }
    try {
        auto report = fern::packer::pack(argv[1], argv[2]);
        for (auto& step : report.made) std::printf("packed %s\n", step.c_str());
        for (auto& error : report.errors) std::fprintf(stderr, "%s\n", error.c_str());
        return report.errors.empty() ? 0 : 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
