/*
 * Reads the package's symbol list and registers a maker under each name. A maker builds a new clip
 * from its frames whenever it is called, and images are read and decoded only then. Clips have
 * their own pictures but share the bitmaps behind them.
 */
#include "startup/PictureSymbols.h"

#include <map>
#include <string>

#include "core/log/Logger.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Symbols.h"
#include "platform/stage/TimelineClip.h"

namespace fern {
namespace {

Ref<platform::Bitmap> bitmapOf(const std::string& file) {
    static std::map<std::string, WeakRef<platform::Bitmap>> shown;
    // The cache holds bitmaps weakly: a file is decoded once while something still uses its
    // bitmap, and again after the last user has let go.
    auto& known = shown[file];
    if (auto bitmap = known.lock()) return bitmap;
    const auto bitmap = platform::decodeImage(platform::Files::package().read(file));
    known = bitmap;
    return bitmap;
}

platform::TimelineClip::Frame frameOf(const Value& parts) {
    platform::TimelineClip::Frame frame;
    for (const Value& part : parts.items()) {
        const auto picture = make<platform::Picture>(bitmapOf(part["picture"].toText()));
        picture->setScale(part["scale"].toReal(1));
        picture->setPosition(part["x"].toReal(), part["y"].toReal());
        frame.shown.push_back(picture);
    }
    return frame;
}

}  // namespace

void registerPictures() {
    const auto& package = platform::Files::package();
    Value symbols;
    try {
        const Bytes text = package.read("symbols/symbols.json");
        symbols = readJson(std::string_view(reinterpret_cast<const char*>(text.data()), text.size()));
    } catch (const Error& error) {
        // The error ends here, so a missing or unreadable list costs the pictures but does not
        // stop the caller.
        Logger::error(std::string("The pictures of the display list are missing: ") + error.what());
    }
    for (auto [name, frames] : symbols.members()) {
        // The maker keeps its own copy of the frames, because it runs after the local list is
        // gone.
        platform::Symbols::add(std::string(name), [frames = frames] {
            std::vector<platform::TimelineClip::Frame> shown;
            for (const Value& parts : frames.items()) shown.push_back(frameOf(parts));
            return make<platform::TimelineClip>(std::move(shown));
        });
    }
}

}  // namespace fern
