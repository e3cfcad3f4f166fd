/*
 * Reads, replaces, extends and deletes files below a root folder, named by relative paths. A path
 * is first checked as text, then its links are resolved and the result is compared with the
 * resolved root before the file is opened. For writing, `makePlace` first clears and builds the
 * folders on the way. A whole write goes to a neighbour file that is then renamed over the target,
 * while an append goes straight to the file.
 */
#include "platform/io/Files.h"

#include <algorithm>
#include <array>
#include <fcntl.h>
#include <fstream>
#include <optional>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "platform/run/Worker.h"

namespace fern::platform {

namespace fs = std::filesystem;

namespace {

Error refusal(std::string_view path) { return Error("The path \"" + std::string(path) + "\" leaves its folder."); }

Error failure(const fs::path& file, const std::error_code& reason) {
    return Error("The file \"" + file.string() + "\" cannot be changed: " + reason.message() + ".");
}

// Compares whole parts of the path, so "a/../b" is refused although it would stay inside, while
// "a..b" passes. A zero byte is refused because the system's calls would end the path there.
fs::path pathBelow(std::string_view path) {
    const fs::path relative(path);
    const bool staysBelow =
        relative.is_relative() && std::ranges::find(relative, "..") == relative.end() && path.find('\0') == path.npos;
    return staysBelow ? relative : throw refusal(path);
}

// Resolves the part of the path that exists and keeps the rest, so it also serves for files still
// to be made.
fs::path whereLinksLead(const fs::path& path) {
    std::error_code error;
    const fs::path place = fs::weakly_canonical(path, error);
    if (error) throw Error("The path \"" + path.string() + "\" cannot be reached: " + error.message() + ".");
    return place;
}

// What is read as text is parsed next, and takes many times its size.
constexpr std::uintmax_t largestFile = 64 << 20, largestText = 4 << 20;

Bytes readFile(const fs::path& file, std::uintmax_t largest) {
    std::error_code error;
    std::ifstream stream;
    // A missing file, a folder and a file above the limit all leave the stream closed and end in
    // the same error. A failed `file_size` gives the largest number there is, which is above the
    // limit, too.
    if (fs::is_regular_file(file, error) && fs::file_size(file, error) <= largest) stream.open(file, std::ios::binary);
    if (!stream.is_open()) throw Error("The file \"" + file.string() + "\" cannot be read.");
    Bytes bytes;
    bytes.reserve(fs::file_size(file));
    // Part by part: a vector that is resized first fills megabytes with zeros.
    std::array<std::uint8_t, 1 << 16> part;
    // The last, short part sets the stream's failure flag, so the count decides instead: 100,000
    // bytes come as 65,536, then 34,464, then 0.
    while (stream.read(reinterpret_cast<char*>(part.data()), part.size()), stream.gcount() > 0)
        bytes.insert(bytes.end(), part.begin(), part.begin() + stream.gcount());
    if (stream.bad()) throw Error("The file \"" + file.string() + "\" broke off.");
    return bytes;
}

// A file that is being written. What goes wrong throws.
class OutputFile {
public:
    OutputFile(const fs::path& file, int flags)
        : name_(file), file_(open(file.c_str(), flags | O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600)) {
        check(file_ >= 0);
    }
    ~OutputFile() { close(file_); }

    void write(std::span<const std::uint8_t> bytes) {
        while (!bytes.empty()) {
            // The system may take fewer bytes than offered, so the loop goes on with the rest. An
            // interrupted call has written nothing and is repeated.
            const ssize_t written = ::write(file_, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            check(written > 0);
            bytes = bytes.subspan(std::size_t(written));
        }
    }
    void flush() { check(fsync(file_) == 0); }

private:
    void check(bool done) const {
        if (!done) throw failure(name_, {errno, std::generic_category()});
    }

    fs::path name_;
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
    // Links count by where they lead.
    const fs::path root = whereLinksLead(root_), full = whereLinksLead(root / pathBelow(path));
    // Compares name by name: with the root "/data/app", the path "/data/apple/x" differs at the
    // second name and is refused, though its text begins alike.
    if (std::ranges::mismatch(root, full).in1 != root.end()) throw refusal(path);
    return full;
}

bool Directory::exists(std::string_view path) const {
    std::error_code unreachable;
    return fs::exists(absolute(path), unreachable);
}

Bytes Directory::read(std::string_view path) const { return readFile(absolute(path), largestFile); }

std::string Directory::readText(std::string_view path) const {
    const Bytes bytes = readFile(absolute(path), largestText);
    return {bytes.begin(), bytes.end()};
}

void Directory::readLater(std::string_view path, Callback<FileResult&> done) const {
    // The job owns copies, because the caller's text may be gone when it runs. The path is checked
    // inside the job, so a refused one also arrives as a failed result instead of an exception
    // here.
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

// The game makes only folders and plain files, so everything else there is a stranger's. What cannot be taken away
// shows when the file is opened.
fs::path StorageDirectory::makePlace(std::string_view path) const {
    // Comes before anything on the disk is touched, since the loop below deletes.
    const fs::path file = pathBelow(path);
    std::error_code ignored;
    fs::create_directories(root_, ignored);
    fs::path part;
    for (const fs::path& name : file) {
        part /= name;
        const auto wanted = part == file ? fs::file_type::regular : fs::file_type::directory;
        // For "a/b.txt", "a" has to be a folder and "a/b.txt" a plain file. The status is that of
        // a link itself, so a link counts as neither and is removed, not what it leads to.
        if (fs::symlink_status(root_ / part, ignored).type() == wanted) continue;
        fs::remove_all(root_ / part, ignored);
        if (part != file) fs::create_directory(root_ / part, ignored);
    }
    return absolute(path);
}

// A crash or a full disk leaves the old file as it was.
void StorageDirectory::write(std::string_view path, std::span<const std::uint8_t> bytes) const {
    const fs::path file = makePlace(path), beside = makePlace(std::string(path) + ".new");
    std::error_code error;
    try {
        OutputFile output(beside, O_TRUNC);
        output.write(bytes);
        // The contents must be on the disk before the rename, or a crash could leave the new name
        // with incomplete contents.
        output.flush();
        fs::rename(beside, file, error);
        if (error) throw failure(file, error);
    } catch (...) {
        fs::remove(beside, error);  // it would take room on a disk that is full already
        throw;
    }
}

void StorageDirectory::writeText(std::string_view path, std::string_view text) const { write(path, asBytes(text)); }

void StorageDirectory::append(std::string_view path, std::span<const std::uint8_t> bytes) const {
    OutputFile(makePlace(path), O_APPEND).write(bytes);
}

void StorageDirectory::remove(std::string_view path) const {
    std::error_code error;
    fs::remove(absolute(path), error);
    // An error counts only if something is still there afterwards.
    if (error && exists(path)) throw failure(path, error);
}

const Directory& Files::package() { return opened(packageDirectory()); }
const StorageDirectory& Files::storage() { return opened(storageDirectory()); }

void Files::setRoots(fs::path package, fs::path storage) {
    packageDirectory().emplace(std::move(package));
    storageDirectory().emplace(std::move(storage));
}

}  // namespace fern::platform
