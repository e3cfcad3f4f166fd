/*
 * Saves a script's pictures as PNG files and, where the script has a folder of its own, prints and
 * counts the flaws found right after each. A glance at a window first plays on until the window is
 * filled, then saves like other pictures.
 */
#include "sandbox/driver/Album.h"

#include <iostream>

#include "platform/io/ImageDecoder.h"
#include "sandbox/driver/Playground.h"
#include "sandbox/driver/Proofreader.h"
#include "sandbox/server/WholeFile.h"

namespace fern::sandbox {

namespace fs = std::filesystem;

namespace {
constexpr double entrance = 1.8;  // seconds until the slowest window has brought in all that it shows
}

void Album::addPicture(Playground& playground, const std::string& file) {
    const fs::path path = "build/shots" / folder_ / file;
    const auto png = platform::encodePng(*playground.picture());
    replaceWholeFile(path, {reinterpret_cast<const char*>(png.data()), png.size()});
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
    // The first glance at "shop" gives shop.png, the second shop-2.png, so neither replaces the
    // other.
    const int count = ++glances_[name];
    addPicture(playground, name + (count > 1 ? "-" + std::to_string(count) : "") + ".png");
}

}  // namespace fern::sandbox
