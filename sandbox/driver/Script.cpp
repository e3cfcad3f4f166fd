/*
 * Runs a script line by line: the first word of a line chooses another file, a setting or an
 * action. Settings gather in settings_ until the playground is made, and are refused from then on.
 * It is made by the first action, which also opens the game, or by "stage", which opens a scene in
 * place of the game. Unless "real-time" was set, the clock is driven and starts at eight in the
 * morning. Errors travel up as exceptions, gaining file and line on the way, until playScript()
 * prints them.
 */
#include "sandbox/driver/Script.h"

#include <algorithm>
#include <fstream>
#include <iostream>

#include "core/BuildConfig.h"
#include "platform/base/Chance.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/DemoStage.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace fs = std::filesystem;
using platform::Device;

namespace {

// --- Lines that come first

struct DeviceFact {
    std::string_view name;
    std::string platform::DeviceFacts::*member;
};
// Facts that take any text as it stands. Another one of this kind needs just a row here.
constexpr DeviceFact deviceFacts[] = {
    {"model", &platform::DeviceFacts::model},
    {"language", &platform::DeviceFacts::language},
};

// Name and value are tested together, so a known name with an unfit value, such as "extension
// maybe", falls through to the error at the end. "publisher" is the one that sets BuildConfig
// instead of the facts.
void setDeviceFact(const std::string& name, const std::string& value) {
    platform::DeviceFacts& facts = Device::instance().facts;
    double number = 0;
    if (const auto fact = std::ranges::find(deviceFacts, name, &DeviceFact::name); fact != std::end(deviceFacts))
        facts.*fact->member = value;
    else if (name == "memory" && readNumber(value, number))
        facts.totalRam = unsigned(number);
    else if (name == "extension" && (value == "on" || value == "off"))
        facts.present = value == "on";
    else if (name == "publisher" && (value == "on" || value == "off"))
        BuildConfig::publisherOnDesktop = value == "on";
    else if (name == "text-messages" && (value == "on" || value == "off"))
        facts.sendsTextMessages = value == "on";
    else if (name == "texture-blocks" && (value == "on" || value == "off"))
        facts.readsBlocks = value == "on";
    else
        throw Error("A device has no \"" + name + " " + value + "\".");
}

// --- The script

// So that no new day, with its reward, comes into a script unasked.
void beginInTheMorning() {
    constexpr std::int64_t hour = 3'600'000, day = 24 * hour;
    platform::Clock::drive();
    // The local time, still counted in milliseconds: minutes behind UTC are taken off, so a
    // negative number moves it ahead.
    const std::int64_t localTime =
        platform::Clock::millisecondsSince1970() - std::int64_t(platform::Clock::minutesBehindUtc()) * 60'000;
    // The way to the next 8:00, never backwards. At 10:30 it is 32 - 10.5 = 21.5 hours; at 6:00 it
    // is 26 hours, which the remainder cuts to 2. The added day keeps the difference above zero in
    // the afternoon.
    platform::Clock::advance(double((day + 8 * hour - localTime % day) % day));
}

}  // namespace

Script::Script(const std::string& name) {
    settings_.offscreen = true;
    settings_.folder = fs::path("build/play/scripts") / name;
    // The path is relative to the working directory. Scripts of the same name share a folder, so
    // whatever is to outlast the next run has to be stored elsewhere.
    fs::remove_all(settings_.folder);  // every run begins alike
}

void Script::play(std::string_view text) {
    Line line(text);
    if (line.isEmpty()) return;
    const std::string word = line.takeWord("a word");
    if (word == "play") return playFile(line.takeRest("a file"));
    // The action is looked up before its arguments are evaluated, and it is playground() among
    // them that opens the game if nothing is open yet.
    if (!prepare(word, line)) actionOf(word).run(playground(), line);
    line.end();
}

void Script::playFile(const fs::path& file) {
    std::ifstream lines(file);
    // On Linux a directory can be opened as a stream and just yields no lines, so without the
    // second test it would pass for an empty script.
    if (!lines || fs::is_directory(file)) throw Error(file.string() + " cannot be read.");
    int number = 1;
    try {
        for (std::string text; std::getline(lines, text); ++number) play(text);
    } catch (const std::exception& error) {
        throw Error(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
}

Playground& Script::playground() {
    // After "stage" the playground exists already, so openGame() is not called for it.
    if (!playground_) open().openGame();
    return *playground_;
}

// Lines that come before the game opens.
bool Script::prepare(const std::string& word, Line& line) {
    constexpr std::string_view words[] = {"size",  "begin",     "player", "device", "newcomer",
                                          "stage", "real-time", "album",  "package"};
    if (std::ranges::find(words, word) == std::end(words)) return false;
    // This holds for "stage" too, which itself makes the playground: a script can have one at
    // most, and its settings have to stand above it.
    if (playground_) throw Error("\"" + word + "\" comes before everything else.");
    if (word == "size") {
        const Point size = line.takePoint("a size");
        if (size.x < 1 || size.y < 1) throw Error("A stage has to have a size.");
        settings_.width = int(size.x);
        settings_.height = int(size.y);
    } else if (word == "begin") {
        settings_.beginning = line.takeWord("\"new\" or \"settled\"");
        if (settings_.beginning != "new" && settings_.beginning != "settled")
            throw Error("A player begins as \"new\" or as \"settled\".");
    } else if (word == "player") {
        settings_.player = line.takeWord("a name");
    } else if (word == "album") {
        settings_.album = line.takeWord("a folder");
    } else if (word == "package") {
        settings_.package = line.takeWord("a folder");
    } else if (word == "real-time") {
        isRealTime_ = true;
    } else if (word == "newcomer") {
        settings_.newcomer = line.takeRest("members of the player state");
    } else if (word == "device") {
        const std::string fact = line.takeWord("a fact");
        setDeviceFact(fact, line.takeRest("its value"));
    } else {
        stage_ = openStage(line.takeWord("a stage"), open());
    }
    return true;
}

Playground& Script::open() {
    // Clock and chance are set before the playground is made, so that its start already sees the
    // same hour and the same random numbers in every run. The seed is set in real time as well.
    if (!isRealTime_) beginInTheMorning();
    Chance::seed(1);
    playground_ = std::make_unique<Playground>(settings_);
    return *playground_;
}

bool playScript(const fs::path& script) {
    try {
        // The folder takes the name of the file without its extension. The Script is a temporary,
        // so its playground is closed before the answer is given.
        Script(script.stem()).playFile(script);
        return true;
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return false;
    }
}

}  // namespace fern::sandbox
