#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace fern::sandbox {

class Playground;

// The pictures of a script. One that has a folder of its own also gets every window that is glanced at, and has all of
// its pictures proofread.
class Album {
public:
    explicit Album(std::filesystem::path folder) : folder_(std::move(folder)) {}

    void addPicture(Playground& playground, const std::string& file);
    void addWindow(Playground& playground, const std::string& name);
    int flaws() const { return flaws_; }  // each has been printed

private:
    std::filesystem::path folder_;
    std::map<std::string, int> glances_;  // by the window's name
    int flaws_ = 0;
};

}  // namespace fern::sandbox
