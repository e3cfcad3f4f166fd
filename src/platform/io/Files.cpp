#include "platform/io/Files.h"

#include <algorithm>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <optional>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/run/Worker.h"

namespace fern::platform {

namespace fs = std::filesystem;

namespace {

Error refusal(std::string_view path) { return Error("The path \"" + std::string(path) + "\" leaves its folder."); }

Bytes readFile(const fs::path& file) {
    std::error_code error;
    std::ifstream stream;
    Bytes bytes;
    if (fs::is_regular_file(file, error)) {
        stream.open(file, std::ios::binary);
        bytes.resize(fs::file_size(file));
    }
    if (!stream.is_open() || !stream.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(bytes.size())))
        throw Error("The file \"" + file.string() + "\" cannot be read.");
    return bytes;
}

// A file that is being written. What goes wrong throws.
class OutputFile {
public:
    OutputFile(const fs::path& file, int flags)
        : name_(file.string()), file_(open(file.c_str(), flags | O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600)) {
        check(file_ >= 0);
    }
    ~OutputFile() { close(file_); }

    void write(std::span<const std::uint8_t> bytes) {
        while (!bytes.empty()) {
            const ssize_t written = ::write(file_, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            check(written > 0);
            bytes = bytes.subspan(std::size_t(written));
        }
    }
    void flush() { check(fsync(file_) == 0); }

private:
    void check(bool done) const {
        if (!done) throw Error("The file \"" + name_ + "\" cannot be written: " + std::strerror(errno) + ".");
    }

    std::string name_;
    int file_;
};

std::optional<Directory>& packageDirectory() {
    static std::optional<Directory> directory;
    return directory;
}

std::optional<StorageDirectory>& storageDirectory() {
    static std::optional<StorageDirectory> directory;
    return directory;
}

template<class T>
const T& opened(const std::optional<T>& directory) {
    if (!directory) throw Error("The application's folders have not been set.");
    return *directory;
}

}  // namespace

fs::path Directory::absolute(std::string_view path) const {
    const fs::path relative(path);
    const bool staysBelow =
        relative.is_relative() && std::ranges::find(relative, "..") == relative.end() && path.find('\0') == path.npos;
    if (!staysBelow) throw refusal(path);

    // Links count by where they lead.
    const fs::path root = fs::weakly_canonical(root_), full = fs::weakly_canonical(root / relative);
    if (std::ranges::mismatch(root, full).in1 != root.end()) throw refusal(path);
    return full;
}

bool Directory::exists(std::string_view path) const { return fs::exists(absolute(path)); }

Bytes Directory::read(std::string_view path) const { return readFile(absolute(path)); }

std::string Directory::readText(std::string_view path) const {
    const Bytes bytes = read(path);
    return {bytes.begin(), bytes.end()};
}

void Directory::readLater(std::string_view path, Callback<const FileResult&> done) const {
    auto read = [directory = *this, path = std::string(path)] {
        FileResult result{path, false, {}};
        try {
            result.bytes = directory.read(path);
            result.ok = true;
        } catch (const std::exception&) {
            // The result says that it failed.
        }
        return result;
    };
    Worker::run<FileResult>(read, std::move(done));
}

// A crash or a full disk leaves the old file as it was.
void StorageDirectory::write(std::string_view path, std::span<const std::uint8_t> bytes) const {
    const fs::path file = absolute(path);
    fs::create_directories(file.parent_path());
    fs::path beside = file;
    beside += ".new";
    try {
        OutputFile output(beside, O_TRUNC);
        output.write(bytes);
        output.flush();
        fs::rename(beside, file);
    } catch (...) {
        std::error_code ignored;
        fs::remove(beside, ignored);  // or it would take room on a disk that is full already
        throw;
    }
}

void StorageDirectory::writeText(std::string_view path, std::string_view text) const {
    write(path, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

void StorageDirectory::append(std::string_view path, std::span<const std::uint8_t> bytes) const {
    const fs::path file = absolute(path);
    fs::create_directories(file.parent_path());
    OutputFile(file, O_APPEND).write(bytes);
}

void StorageDirectory::remove(std::string_view path) const { fs::remove(absolute(path)); }

const Directory& Files::package() { return opened(packageDirectory()); }
const StorageDirectory& Files::storage() { return opened(storageDirectory()); }

void Files::setRoots(fs::path package, fs::path storage) {
    packageDirectory().emplace(std::move(package));
    storageDirectory().emplace(std::move(storage));
}

}  // namespace fern::platform
