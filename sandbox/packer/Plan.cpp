/*
 * Does the file work for the steps of a plan: finding and reading sources, and writing what is
 * made. Each successful write leaves its name in the `Output`, and from these names the records of
 * a package are built.
 */
#include "sandbox/packer/Plan.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace fern::packer {
namespace {

template<class Content>
Content readFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("cannot read " + file.string());
    return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

void Output::write(const std::filesystem::path& name, std::span<const std::uint8_t> bytes) {
    auto path = folder_ / name;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    // Flushing brings a full disk to light here, before the name is recorded.
    if (!file.flush()) throw std::runtime_error("cannot write " + path.string());

    // Locks only for the name, so that parallel jobs can write different files at the same time.
    std::lock_guard lock(mutex_);
    names_.insert(name.generic_string());
}

void Output::write(const std::filesystem::path& name, std::string_view text) {
    write(name, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()));
}

std::vector<std::filesystem::path> Plan::files(const std::filesystem::path& folder, std::string_view ending) const {
    std::vector<std::filesystem::path> found;
    if (!std::filesystem::exists(folder_ / folder)) return found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder_ / folder)) {
        if (entry.is_regular_file() && entry.path().string().ends_with(ending)) found.push_back(entry.path());
    }
    // Directories are listed in no fixed order. Sorting keeps the order of sources, and with it a
    // step's digest, the same from run to run.
    std::sort(found.begin(), found.end());
    return found;
}

std::string readText(const std::filesystem::path& file) { return readFile<std::string>(file); }

std::vector<std::uint8_t> readBytes(const std::filesystem::path& file) {
    return readFile<std::vector<std::uint8_t>>(file);
}

}  // namespace fern::packer
