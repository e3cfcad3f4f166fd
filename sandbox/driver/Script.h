#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

class Line;

// Plays lines without a display, on driven time. The first that needs the game opens it.
class Script {
public:
    explicit Script(const std::string& name);  // of its folder, which begins empty

    // A line that fails throws; a file adds its name and the number of the line.
    void play(std::string_view text);
    void playFile(const std::filesystem::path& file);

    Playground& playground();

private:
    bool prepare(const std::string& word, Line& line);
    Playground& open();

    PlaygroundSettings settings_;
    bool isRealTime_ = false;
    std::unique_ptr<Playground> playground_;
    Ref<Object> stage_;  // instead of the game
};

// A line that fails ends it: file, line and reason go to standard error, and the answer is false.
bool playScript(const std::filesystem::path& script);

}  // namespace fern::sandbox
