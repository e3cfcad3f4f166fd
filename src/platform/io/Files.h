#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <string_view>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern::platform {

struct FileResult {
    std::string path;
    bool ok = false;
    Bytes bytes;
};

// A folder that the game may use. Paths are relative, with "/"; absolute paths and ".." are refused. Whatever fails
// throws an Error, and so does reading what is no plain file or senselessly large.
class Directory {
public:
    explicit Directory(std::filesystem::path root) : root_(std::move(root)) {}

    bool exists(std::string_view path) const;
    Bytes read(std::string_view path) const;
    std::string readText(std::string_view path) const;
    // Later, with the contents or a failure.
    void readLater(std::string_view path, Callback<FileResult&> done) const;
    std::filesystem::path absolute(std::string_view path) const;

protected:
    std::filesystem::path root_;
};

// The private folder, kept between launches.
class StorageDirectory : public Directory {
public:
    using Directory::Directory;

    // Replaces the file whole or not at all. What else lies in its place, or in that of its folders, gives way.
    void write(std::string_view path, std::span<const std::uint8_t> bytes) const;
    void writeText(std::string_view path, std::string_view text) const;
    void append(std::string_view path, std::span<const std::uint8_t> bytes) const;
    void remove(std::string_view path) const;  // nothing when there is none

private:
    std::filesystem::path makePlace(std::string_view path) const;
};

struct Files {
    static const Directory& package();  // shipped with the application, read only
    static const StorageDirectory& storage();
    static void setRoots(std::filesystem::path package, std::filesystem::path storage);
};

}  // namespace fern::platform
