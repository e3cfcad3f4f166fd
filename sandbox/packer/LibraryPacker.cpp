#include <filesystem>

#include "platform/base/Value.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"

namespace fern::packer {
namespace {

// The packed files of a folder by their names, with what `entryOf` says about each one. All devices have the same.
template<class EntryOf>
Value library(const std::set<std::string>& packed, const std::string& folder, const EntryOf& entryOf) {
    Value library = Value::object();
    for (auto& file : packed) {
        const std::filesystem::path path(file);
        if (path.parent_path() != folder) continue;
        const Value entry = entryOf(path);
        if (entry.isNothing()) continue;
        library.set(path.stem().string(), {{"HIGH_QUALITY", entry}, {"MEDIUM_QUALITY", entry}, {"LOW_QUALITY", entry}});
    }
    return library;
}

// A container of blocks has a picture beside it, for GPUs that read none.
Value textureEntry(const std::set<std::string>& packed, std::filesystem::path path) {
    if (path.extension() != ".atf") return {};
    Value entry = {{"compressedUrl", path.string()}};
    const std::string picture = path.replace_extension(".png").string();
    if (packed.contains(picture)) entry.set("uncompressedUrl", picture);
    return entry;
}

}  // namespace

// The lists by which the game finds clips, textures and fonts by name.
void planLibraries(Plan& plan) {
    plan.addLast("libraries", [](Output& output, const std::set<std::string>& packed) {
        auto writeFiles = [&](const char* file, const char* folder) {
            output.write(file, writeJson(library(packed, folder, [](auto& path) { return Value(path.string()); })));
        };
        auto writeTextures = [&](const char* file, const char* folder) {
            output.write(file,
                         writeJson(library(packed, folder, [&](auto& path) { return textureEntry(packed, path); })));
        };
        writeTextures("our_assets/config/texturesLibrary.cfg", "our_assets/textures");
        writeTextures("our_assets/config/notepadTexturesLibrary.cfg", "our_assets/notepad/textures");
        writeTextures("our_assets/config/fontsTexturesLibrary.cfg", "our_assets/fonts");
        writeTextures("our_intro/config/texturesLibrary.cfg", "our_intro/textures");
        writeFiles("our_assets/config/fontsLibrary.cfg", "our_assets/fonts/descriptions");
        writeFiles("our_assets/config/clipLibrary.cfg", "our_assets/clips");
        writeFiles("our_assets/config/notepadClipLibrary.cfg", "our_assets/notepad/clips");
        writeFiles("our_intro/config/clipLibrary.cfg", "our_intro/clips");
    });
}

}  // namespace fern::packer
