/*
 * Ties sound files to names: registration hands the symbol table a decoding function for each
 * file, and creation asks that table by name, so registration has to come first.
 */
#include "media/SoundSymbols.h"

#include <set>

#include "core/log/Logger.h"
#include "platform/io/Files.h"
#include "platform/stage/Symbols.h"

namespace fern {

void registerSounds() {
    // With an error code passed in, a folder that cannot be opened gives an empty loop instead of
    // an exception.
    std::error_code missing;
    const std::filesystem::path folder = platform::Files::package().absolute("sounds");
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        const std::string file = "sounds/" + entry.path().filename().string();
        // The name drops the last extension: "click.mp3" is found as "click".
        platform::Symbols::add(entry.path().stem().string(),
                               [file] { return platform::Sound::decode(platform::Files::package().read(file)); });
    }
}

Ref<platform::Sound> makeSound(const std::string& name) {
    // Kept between calls, so one name is logged once, however often it is asked for.
    static std::set<std::string> reported;
    try {
        if (Ref<platform::Sound> sound = platform::Symbols::create<platform::Sound>(name)) return sound;
        if (reported.insert(name).second) Logger::error("There is no sound \"" + name + "\".");
    } catch (const Error& error) {
        if (reported.insert(name).second) Logger::error("The sound \"" + name + "\" cannot be read: " + error.what());
    }
    return nullptr;
}

}  // namespace fern
