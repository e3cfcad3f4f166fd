#include "media/PictureSymbols.h"

#include <map>
#include <string>

#include "core/log/Logger.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/io/ImageQueue.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Symbols.h"
#include "platform/stage/TimelineClip.h"

namespace fern {
namespace {

Value symbols;  // by name: for each frame the parts that it shows

// What is shown somewhere is there already.
WeakRef<platform::Bitmap>& knownBitmap(const std::string& file) {
    static std::map<std::string, WeakRef<platform::Bitmap>> bitmaps;
    return bitmaps[file];
}

Ref<platform::Bitmap> bitmapOf(const std::string& file) {
    auto& known = knownBitmap(file);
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
    symbols = {};
    try {
        symbols = readJson(platform::Files::package().readText("symbols/symbols.json"));
    } catch (const Error& error) {
        Logger::error(std::string("The pictures of the display list are missing: ") + error.what());
    }
    for (auto [name, frames] : symbols.members()) {
        platform::Symbols::add(std::string(name), [frames = frames] {
            std::vector<platform::TimelineClip::Frame> shown;
            for (const Value& parts : frames.items()) shown.push_back(frameOf(parts));
            return make<platform::TimelineClip>(std::move(shown));
        });
    }
}

Ref<Object> preparePictures(const std::vector<std::string>& names) {
    struct Pictures : Object {
        std::vector<Ref<platform::ImageLoader>> loaders;
    };
    const auto pictures = make<Pictures>();
    for (const std::string& name : names)
        for (const Value& part : symbols[name][0].items()) {
            const std::string file = part["picture"].toText();
            const auto loader = make<platform::ImageLoader>(file);
            loader->completed.add(
                bind(pictures, [file](const Ref<platform::Bitmap>& bitmap) { knownBitmap(file) = bitmap; }));
            loader->load();
            pictures->loaders.push_back(loader);
        }
    return pictures;
}

}  // namespace fern
