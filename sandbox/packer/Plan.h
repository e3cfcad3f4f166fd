#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <mutex>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace fern::packer {

// Whom a package is for. Their GPUs read different blocks: S3TC or ETC2.
enum class Devices { desktops, phones };

// Where a step puts the files it makes. Names are relative to the package.
class Output {
public:
    explicit Output(std::filesystem::path folder, Devices readers = Devices::desktops)
        : devices(readers), folder_(std::move(folder)) {}

    const Devices devices;

    void write(const std::filesystem::path& name, std::span<const std::uint8_t> bytes);
    void write(const std::filesystem::path& name, std::string_view text);

    const std::set<std::string>& names() const { return names_; }
    const std::filesystem::path& folder() const { return folder_; }

private:
    std::filesystem::path folder_;
    std::mutex mutex_;
    std::set<std::string> names_;
};

// What there is to make. A kind of asset looks at the sources and adds a step for each group of files that changes
// together; a step runs again only when one of its sources did change.
class Plan {
public:
    using Make = std::function<void(Output& output)>;
    // Names of all files of the package that earlier steps made.
    using MakeLast = std::function<void(Output& output, const std::set<std::string>& packed)>;

    struct Step {
        std::string name;
        std::vector<std::filesystem::path> sources;
        Make make;
        MakeLast makeLast;
    };

    explicit Plan(std::filesystem::path sources) : folder_(std::move(sources)) {}

    const std::filesystem::path& folder() const { return folder_; }
    // The files below a folder of the sources that end so (".json"), in order of their names.
    std::vector<std::filesystem::path> files(const std::filesystem::path& folder, std::string_view ending) const;

    void add(std::string name, std::vector<std::filesystem::path> sources, Make make) {
        steps_.push_back({std::move(name), std::move(sources), std::move(make), {}});
    }
    // Runs after all others, for lists of what they made.
    void addLast(std::string name, MakeLast make, std::vector<std::filesystem::path> sources = {}) {
        steps_.push_back({std::move(name), std::move(sources), {}, std::move(make)});
    }

    const std::vector<Step>& steps() const { return steps_; }

private:
    std::filesystem::path folder_;
    std::vector<Step> steps_;
};

std::string readText(const std::filesystem::path& file);
std::vector<std::uint8_t> readBytes(const std::filesystem::path& file);

}  // namespace fern::packer
