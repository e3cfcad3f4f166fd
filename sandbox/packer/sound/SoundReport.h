#pragma once

#include <filesystem>
#include <string>

namespace fern::packer {

// What can be told of a packed sound without ears.
struct SoundReport {
    double seconds;
    double peak;       // 1 is the highest that a device can play
    double loudness;   // in LUFS
    double audible;    // the share of its power that small speakers play, from 0 to 1
    double silentEnd;  // seconds in which nothing is heard any more
    double seam;       // how sharply its wave turns where it begins again, over how sharply it turns beside
};

SoundReport examineSound(const std::filesystem::path& file);

// A table of all sounds of a packed package.
std::string tableOfSounds(const std::filesystem::path& package);

}  // namespace fern::packer
