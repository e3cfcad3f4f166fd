/*
 * Reports what the game asks of a phone: the size of the larger package, and the highest texture
 * memory seen after any frame of a scripted tour.
 */
#include <filesystem>

#include "sandbox/driver/Script.h"
#include "sandbox/driver/Words.h"
#include "tests/bench/Bench.h"

using namespace fern;
using namespace fern::sandbox;

namespace {

// Adds up the regular files of all subfolders, in units of 1,048,576 bytes.
double megabytesOf(const char* folder) {
    std::uintmax_t bytes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) bytes += entry.file_size();
    return double(bytes) / (1 << 20);
}

// What an application store would hand out.
const Bench packages([] {
    Bench::report("package-mb", std::max(megabytesOf("build/package"), megabytesOf("build/phone-package")), "MB");
});

// A phone of 2 GB, through every window and five visits.
const Bench textures([] {
    Script script("bench-phone");
    for (const char* line : {"package build/phone-package", "device model Android", "device memory 1500"})
        script.play(line);
    script.playFile("tests/play/parts/before-every-window.play");
    double most = 0;
    Playground& playground = script.playground();
    // Sampled after every frame, because textures released along the way would be missing from a
    // single reading at the end.
    playground.afterFrame = [&] { most = std::max(most, measure(playground, "texture-memory")); };
    script.playFile("tests/play/parts/every-window.play");
    script.playFile("tests/play/parts/five-visits.play");
    // The callback refers to `most`, which goes out of scope before `script` does.
    playground.afterFrame = nullptr;
    Bench::report("phone-texture-mb", most, "MB");
});

}  // namespace
