/*
 * Builds display clips from a JSON table that lists the parts of each frame. registerPictures()
 * has to come first, as it fills the table that preparePictures() reads and adds a factory for
 * each name. The two meet in a cache of bitmaps by file: what preparePictures() has decoded and
 * still holds, a factory finds there instead of decoding it while the clip is made.
 */
#include "media/PictureSymbols.h"

#include <map>
#include <string>

#include "core/log/Logger.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/io/ImageQueue.h"
#include "platform/run/Loop.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Symbols.h"
#include "platform/stage/TimelineClip.h"

namespace fern {
namespace {

Value symbols;  // by name: for each frame the parts that it shows

// What is shown somewhere is there already.
WeakRef<platform::Bitmap>& knownBitmap(const std::string& file) {
    static std::map<std::string, WeakRef<platform::Bitmap>> bitmaps;
    // A file asked for the first time gets an empty entry, whose lock() fails just like that of a
    // bitmap no longer held.
    return bitmaps[file];
}

Ref<platform::Bitmap> bitmapOf(const std::string& file) {
    auto& known = knownBitmap(file);
    if (auto bitmap = known.lock()) return bitmap;
    const auto bitmap = platform::decodeImage(platform::Files::package().read(file));
    // The entry is weak, so the cache alone keeps no bitmap alive.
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
        // The frames are captured by value, since the factory outlives this loop. Each call makes
        // new pictures, which share their bitmaps.
        platform::Symbols::add(std::string(name), [frames = frames] {
            std::vector<platform::TimelineClip::Frame> shown;
            for (const Value& parts : frames.items()) shown.push_back(frameOf(parts));
            return make<platform::TimelineClip>(std::move(shown));
        });
    }
}

Ref<Object> preparePictures(const std::vector<std::string>& names, const Callback<>& ready) {
    struct Pictures : Object {
        void onLoaded() {
            // Failures count down too, so a broken file does not hold back the answer.
            if (--awaited == 0) ready();
        }
        Callback<> ready;
        std::vector<Ref<platform::Bitmap>> known;
        std::map<std::string, Ref<platform::ImageLoader>> loaders;  // by file
        std::size_t awaited = 0;
    };
    const auto pictures = make<Pictures>();
    pictures->ready = ready;
    for (const std::string& name : names)
        for (const Value& frame : symbols[name].items())
            for (const Value& part : frame.items()) {
                // Keyed by file, a picture in three frames is loaded once and counted once.
                const std::string file = part["picture"].toText();
                if (const auto bitmap = knownBitmap(file).lock())
                    pictures->known.push_back(bitmap);
                else
                    pictures->loaders[file] = make<platform::ImageLoader>(file);
            }
    // The count has to stand before the first load(), or an early answer would take it below zero.
    pictures->awaited = pictures->loaders.size();
    for (const auto& [file, loader] : pictures->loaders) {
        loader->completed.add(
            bind(pictures, [file = file](const Ref<platform::Bitmap>& bitmap) { knownBitmap(file) = bitmap; }));
        loader->completed.add(bind(pictures, &Pictures::onLoaded));
        loader->failed.add(bind(pictures, &Pictures::onLoaded));
        loader->load();
    }
    // With nothing to load no loader would ever call back, so the loop delivers the answer.
    if (pictures->loaders.empty()) platform::Loop::deliver(bind(pictures, [ready] { ready(); }));
    return pictures;
}

}  // namespace fern
