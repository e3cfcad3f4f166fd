#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "sandbox/packer/Plan.h"

namespace fern::packer {

struct PackReport {
    std::vector<std::string> made;    // steps that ran
    std::vector<std::string> errors;  // steps that failed, with the reason; they run again next time
};

// Packs all sources into a package that the game reads.
PackReport pack(const std::filesystem::path& sources, const std::filesystem::path& package,
                Devices devices = Devices::desktops);

// The same for a plan: runs the steps whose sources, program or files changed, and removes files that no step makes.
PackReport run(const Plan& plan, const std::filesystem::path& package, Devices devices = Devices::desktops);

}  // namespace fern::packer
