#include "sandbox/driver/Album.h"

#include <fstream>
#include <iostream>

#include "platform/io/ImageDecoder.h"
#include "sandbox/driver/Playground.h"
#include "sandbox/driver/Proofreader.h"

namespace fern::sandbox {

namespace fs = std::filesystem;

namespace {
constexpr double entrance = 1.8;  // seconds until the slowest window has brought in all that it shows
}

void Album::addPicture(Playground& playground, const std::string& file) {
    const fs::path path = "build/shots" / folder_ / file;
    fs::create_directories(path.parent_path());
    const auto png = platform::encodePng(*playground.picture());
    std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
    if (!fs::exists(path)) throw Error("The picture cannot be written to " + path.string() + ".");
    std::cout << "shot " << path.string() << std::endl;

    if (folder_.empty()) return;
    for (const std::string& flaw : proofread()) {
        std::cout << "flaw in " << file << ": " << flaw << std::endl;
        ++flaws_;
    }
}

void Album::addWindow(Playground& playground, const std::string& name) {
    if (folder_.empty()) return;
    playground.play(entrance);
    const int count = ++glances_[name];
    addPicture(playground, name + (count > 1 ? "-" + std::to_string(count) : "") + ".png");
}

}  // namespace fern::sandbox
