/*
 * Loads the tables of a content folder into memory once, and hands out single files of such a
 * folder on request.
 */
#include "sandbox/server/ContentFiles.h"

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/WholeFile.h"

namespace fern::sandbox {

namespace {

int readRevision(const std::filesystem::path& folder) {
    const std::string config = readWholeFile(folder / "content.config").value_or("");
    // Takes the number right behind the mark: "revision,42" gives 42. Without a file, a mark or
    // digits the revision is 0.
    const std::string mark = "revision,";
    const std::size_t place = config.find(mark);
    return place == config.npos ? 0 : std::atoi(config.c_str() + place + mark.size());
}

}  // namespace

ContentFiles::ContentFiles(std::filesystem::path folder) : revision_(readRevision(folder)) {
    std::error_code none;
    // With the error code a folder that can't be opened yields no entries instead of throwing
    // here, and the check for a village below then reports it by name.
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        if (entry.path().extension() != ".amf") continue;
        name_ = entry.path().stem().string();
        const std::string file = readWholeFile(entry.path()).value_or("");
        const Value content = readAmf3(asBytes(file))["data"]["content"];
        for (const Value& table : content["tables"].items()) tables_.set(table["id"].text(), table["items"]);
    }
    // Every player who came would be saved with a map of no size.
    if (row(Tables::PARAMETERS_OF_MAP, "start_village")["value"].size() == 0)
        throw Error(folder.string() +
                    " holds no content with a village. It is the folder \"content\" of a packed package.");
}

Value ContentFiles::row(std::string_view table, const Value& id, std::string_view key) const {
    return findRow(tables_[table], key, id);
}

std::optional<std::string> readContentFile(const std::filesystem::path& folder, const std::string& name) {
    if (name.find('/') != name.npos || name.starts_with('.')) return {};
    const std::string checksum = ".md5";
    if (!name.ends_with(checksum)) return readWholeFile(folder / name);

    // The checksum is worked out from the file itself: "a.amf.md5" reads "a.amf" and hashes it. If
    // that is missing there is no answer, rather than the hash of nothing.
    const auto file = readWholeFile(folder / name.substr(0, name.size() - checksum.size()));
    return file ? std::optional(md5Hex(asBytes(*file))) : std::nullopt;
}

}  // namespace fern::sandbox
