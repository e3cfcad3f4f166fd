/*
 * Keeps each player's record as a JSON file, and holds a lock on the folder from construction to
 * destruction. The text last read or written is remembered for each player, so that saving an
 * unchanged record costs no write.
 */
#include "sandbox/server/SaveFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "sandbox/server/WholeFile.h"

namespace fern::sandbox {

namespace fs = std::filesystem;

namespace {

// Gives the open descriptor, which carries the lock: closing it lets the folder go. LOCK_NB makes
// a second server fail at once instead of waiting.
int lock(const fs::path& folder) {
    std::error_code failure;
    fs::create_directories(folder, failure);
    const int file = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (file < 0) throw Error("The game server cannot keep its players in " + folder.string() + ".");
    if (flock(file, LOCK_EX | LOCK_NB) == 0) return file;
    close(file);
    throw Error("Another game server keeps its players in " + folder.string() + ". Is the game open already?");
}

// Text that parses but has no positive map size counts as damaged too.
Value readRecord(std::string_view text) {
    const Value record = readJson(text), size = record["state"]["map_size"];
    if (size[0].toInt() <= 0 || size[1].toInt() <= 0) throw Error("It holds no village.");
    return record;
}

}  // namespace

SaveFolder::SaveFolder(fs::path folder, std::function<void(const std::string&)> complain)
    : folder_(std::move(folder)), complain_(std::move(complain)), lock_(lock(folder_)) {}

SaveFolder::~SaveFolder() { close(lock_); }

Value SaveFolder::load(const std::string& player) {
    const fs::path file = fileOf(player);
    // Forgotten first, so that after a failed load the next save is not skipped by mistake.
    saved_.erase(player);
    if (!fs::exists(file)) return {};
    const std::optional<std::string> text = readWholeFile(file);
    if (!text) throw Error(file.string() + " cannot be read.");  // it may well be whole
    try {
        const Value record = readRecord(*text);
        saved_[player] = *text;
        return record;
    } catch (const Error& error) {
        setAside(file, error.what());
        return {};
    }
}

void SaveFolder::save(const std::string& player, const Value& record) {
    const std::string text = writeJson(record);
    if (text == saved_[player]) return;
    replaceWholeFile(fileOf(player), text);
    // Noted only after the write; if that throws, the next save tries again.
    saved_[player] = text;
}

std::vector<std::string> SaveFolder::players() const {
    std::vector<std::string> ids;
    // The extension leaves out the lock, half-written ".new" files and those set aside as
    // ".damaged-1".
    for (const fs::path& file : fs::directory_iterator(folder_))
        if (file.extension() == ".json") ids.push_back(percentDecode(file.stem().string()));
    return ids;
}

fs::path SaveFolder::fileOf(const std::string& player) const { return folder_ / (percentEncode(player) + ".json"); }

void SaveFolder::setAside(const fs::path& file, const std::string& reason) {
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = file.string() + ".damaged-" + std::to_string(number);
    fs::rename(file, aside);
    complain_("The saved village " + file.string() + " is damaged. " + reason + " It is kept as " + aside.string() +
              ", and the player begins anew.");
}

}  // namespace fern::sandbox
