#include <filesystem>

#include "platform/base/Value.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"

namespace fern::packer {
namespace {

// Name of each packed file of a folder, with what the library says about it.
Value library(const std::set<std::string>& packed, const std::string& folder, const char* member) {
    Value entries = Value::object();
    for (auto& name : packed) {
        const std::filesystem::path path(name);
        if (path.parent_path() != folder) continue;
        const bool isPng = path.extension() == ".png";
        Value entry = *member ? Value{{isPng ? "uncompressedUrl" : member, name}} : Value(name);
        entries.set(isPng ? path.filename().string() : path.stem().string(), {{"HIGH_QUALITY", entry}});
    }
    return entries;
}

}  // namespace

// The lists by which the game finds clips, textures and fonts by name.
void planLibraries(Plan& plan) {
    plan.addLast("libraries", [](Output& output, const std::set<std::string>& packed) {
        auto write = [&](const char* file, const char* folder, const char* member) {
            output.write(file, writeJson(library(packed, folder, member)));
        };
        write("our_assets/config/texturesLibrary.cfg", "our_assets/textures", "compressedUrl");
        write("our_assets/config/notepadTexturesLibrary.cfg", "our_assets/notepad/textures", "compressedUrl");
        write("our_assets/config/fontsTexturesLibrary.cfg", "our_assets/fonts", "compressedUrl");
        write("our_assets/config/fontsLibrary.cfg", "our_assets/fonts/descriptions", "");
        write("our_assets/config/clipLibrary.cfg", "our_assets/clips", "");
        write("our_assets/config/notepadClipLibrary.cfg", "our_assets/notepad/clips", "");
        write("our_intro/config/clipLibrary.cfg", "our_intro/clips", "");
        write("our_intro/config/texturesLibrary.cfg", "our_intro/textures", "compressedUrl");
    });
}

}  // namespace fern::packer
