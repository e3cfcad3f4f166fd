#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern::sandbox {

// The players' files, one a player. One server at a time has the folder.
class SaveFolder {
public:
    // Throws when the folder cannot be written to, or when another server has it.
    SaveFolder(std::filesystem::path folder, std::function<void(const std::string&)> complain);
    SaveFolder(const SaveFolder&) = delete;
    ~SaveFolder();

    // The player's record, or nothing for one who has none. A damaged file is set aside, never overwritten.
    Value load(const std::string& player);
    std::vector<std::string> players() const;  // who have a file
    void save(const std::string& player, const Value& record);

private:
    std::filesystem::path fileOf(const std::string& player) const;
    void setAside(const std::filesystem::path& file, const std::string& reason);

    const std::filesystem::path folder_;
    const std::function<void(const std::string&)> complain_;
    int lock_;
    std::map<std::string, std::string> saved_;  // what each player's file holds
};

}  // namespace fern::sandbox
