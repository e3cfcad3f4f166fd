#include "sandbox/driver/Script.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iostream>
#include <thread>

#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/DemoStage.h"
#include "sandbox/driver/Line.h"
#include "sandbox/driver/States.h"

namespace fern::sandbox {

namespace fs = std::filesystem;
using platform::Application;
using platform::Device;

namespace {

constexpr double patience = 60;  // seconds of game time
constexpr int finger = 0;
constexpr int secondFinger = 1;

void tapAt(Playground& playground, Point place) {
    playground.application().touchDown(finger, place.x, place.y);
    playground.playFrame();
    playground.application().touchUp(finger, place.x, place.y);
    playground.playFrame();
}

// Calls with the share of the time that has passed, once a frame and at the end.
template<class Move>
void overTime(Playground& playground, double seconds, const Move& move) {
    const int frames = std::max(int(seconds * 30 + 0.5), 1);
    for (int frame = 1; frame <= frames; ++frame) {
        move(double(frame) / frames);
        playground.playFrame();
    }
}

// --- What the lines do

void until(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    const double seconds = line.takeNumberOr(patience);
    if (playground.playUntil([&] { return holds(playground, state); }, seconds)) return;
    std::string reason = "\"" + state + "\" did not come true.";
    if (Device::instance().isDialogOpen()) reason += " A dialog is open: " + Device::instance().dialogText();
    throw Error(reason);
}

void expect(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    if (!holds(playground, state)) throw Error("\"" + state + "\" is not true.");
}

void refuse(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    if (holds(playground, state)) throw Error("\"" + state + "\" is true.");
}

void wait(Playground& playground, Line& line) { playground.play(line.takeNumber("the seconds")); }

void tap(Playground& playground, Line& line) {
    const std::string target = line.takeRest("a place or a name");
    Point place;
    if (!readPoint(target, place)) {
        const auto found = findPlace(playground, target);
        if (!found) throw Error("There is nothing called \"" + target + "\" to tap.");
        place = *found;
    }
    tapAt(playground, place);
}

void drag(Playground& playground, Line& line) {
    const Point from = line.takePoint("the beginning"), to = line.takePoint("the end");
    const double seconds = line.takeNumber("the seconds");
    Application& application = playground.application();
    application.touchDown(finger, from.x, from.y);
    playground.playFrame();
    overTime(playground, seconds, [&](double share) {
        application.touchMove(finger, std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share));
    });
    application.touchUp(finger, to.x, to.y);
    playground.playFrame();
}

void pinch(Playground& playground, Line& line) {
    const Point center = line.takePoint("the middle");
    const double factor = line.takeNumber("the factor"), seconds = line.takeNumber("the seconds");
    const double widest = std::min({center.x, playground.stage().stageWidth() - center.x, 300.0});
    const double begin = factor > 1 ? widest / factor : widest;

    Application& application = playground.application();
    application.touchDown(finger, center.x - begin, center.y);
    application.touchDown(secondFinger, center.x + begin, center.y);
    playground.playFrame();
    double spread = begin;
    overTime(playground, seconds, [&](double share) {
        spread = begin * std::lerp(1.0, factor, share);
        application.touchMove(finger, center.x - spread, center.y);
        application.touchMove(secondFinger, center.x + spread, center.y);
    });
    application.touchUp(finger, center.x - spread, center.y);
    application.touchUp(secondFinger, center.x + spread, center.y);
    playground.playFrame();
}

// One finger by itself, for what no drag and no pinch does.
template<auto touch>
void useFinger(Playground& playground, Line& line) {
    const int number = int(line.takeNumber("a finger"));
    const Point place = line.takePoint("a place");
    (playground.application().*touch)(number, place.x, place.y);
    playground.playFrame();
}

void answer(Playground& playground, Line& line) {
    Device& device = Device::instance();
    if (!device.isDialogOpen()) throw Error("No dialog is open.");

    const std::string label = line.takeRest("a label or a number");
    const auto& labels = device.dialogLabels();
    auto index = std::ranges::find(labels, label) - labels.begin();
    double number = 0;
    if (index == std::ssize(labels) && readNumber(label, number)) index = std::ptrdiff_t(number) - 1;
    if (index < 0 || index >= std::ssize(labels)) throw Error("The dialog has no button \"" + label + "\".");
    device.answerDialog(int(index));
    playground.playFrame();
}

void type(Playground& playground, Line& line) {
    playground.application().typeText(line.takeRest("a text"));
    playground.playFrame();
}

void enter(Playground& playground, Line&) {
    playground.application().pressKey(platform::KeyEvent::enter, platform::KeyEvent::enter);
    playground.playFrame();
}

void back(Playground& playground, Line&) {
    playground.application().pressKey(platform::KeyEvent::back);
    playground.playFrame();
}

void shot(Playground& playground, Line& line) {
    const fs::path file = "build/shots" / fs::path(line.takeRest("a file"));
    fs::create_directories(file.parent_path());
    const auto png = platform::encodePng(*playground.picture());
    std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
    if (!fs::exists(file)) throw Error("The picture cannot be written to " + file.string() + ".");
    std::cout << "shot " << file.string() << std::endl;
}

void background(Playground& playground, Line& line) {
    const double seconds = line.takeNumber("the seconds");
    playground.application().sendToBackground();
    playground.play(seconds);
    playground.application().returnToForeground();
    playground.playFrame();
}

void loseContext(Playground& playground, Line&) {
    playground.application().loseGpuContext();
    playground.playFrame();
}

void network(Playground&, Line& line) {
    const std::string state = line.takeWord("\"on\" or \"off\"");
    if (state != "on" && state != "off") throw Error("The network is \"on\" or \"off\".");
    Application::setNetworkReachable(state == "on");
}

// Plays on until the game has the message. The server is in no hurry, but game time may pass fast.
void send(Playground& playground, const Value& message) {
    playground.server().send(message);
    const auto heard = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return !playground.server().hasPushes();
    };
    if (!playground.playUntil(heard, patience)) throw Error("The game does not listen to the server.");
    playground.playFrame();
}

void server(Playground& playground, Line& line) {
    const std::string order = line.takeWord("an order");
    if (order == "stop")
        playground.server().stop();
    else if (order == "start")
        playground.server().start();
    else if (order == "send")
        send(playground, readJson(line.takeRest("a message")));
    else
        throw Error("The server does not know \"" + order + "\".");
}

// What the window that sells goods will do with one piece.
void sell(Playground&, Line& line) {
    const std::string good = line.takeWord("a good");
    G::player->add(good, -1);
    G::c2s->sellCharacteristic(good, 1);
}

// What the window of languages will do.
void changeLanguage(Playground& playground, Line& line) {
    G::languageMgr->languageChanged = true;
    G::languageMgr->attemptLanguageChange(line.takeWord("a language"));
    playground.playFrame();
}

void print(Playground& playground, Line& line) {
    std::cout << describe(playground, line.takeWord("a figure")) << std::endl;
}

struct Action {
    std::string_view word;
    void (*run)(Playground& playground, Line& line);
};
constexpr Action actions[] = {
    {"until", until},
    {"expect", expect},
    {"refuse", refuse},
    {"wait", wait},
    {"tap", tap},
    {"drag", drag},
    {"pinch", pinch},
    {"press", useFinger<&Application::touchDown>},
    {"move", useFinger<&Application::touchMove>},
    {"lift", useFinger<&Application::touchUp>},
    {"answer", answer},
    {"type", type},
    {"enter", enter},
    {"back", back},
    {"shot", shot},
    {"background", background},
    {"lose-context", loseContext},
    {"network", network},
    {"server", server},
    {"sell", sell},
    {"language", changeLanguage},
    {"print", print},
};

// --- Lines that come first

struct DeviceFact {
    std::string_view name;
    std::string platform::DeviceFacts::*member;
};
constexpr DeviceFact deviceFacts[] = {
    {"model", &platform::DeviceFacts::model},
    {"operating-system", &platform::DeviceFacts::operatingSystem},
    {"manufacturer", &platform::DeviceFacts::manufacturer},
    {"language", &platform::DeviceFacts::language},
};

void setDeviceFact(const std::string& name, const std::string& value) {
    platform::DeviceFacts& facts = Device::instance().facts;
    double number = 0;
    if (const auto fact = std::ranges::find(deviceFacts, name, &DeviceFact::name); fact != std::end(deviceFacts))
        facts.*fact->member = value;
    else if (name == "memory" && readNumber(value, number))
        facts.totalRam = unsigned(number);
    else if (name == "extension" && (value == "on" || value == "off"))
        facts.present = value == "on";
    else if (name == "texture-blocks" && (value == "on" || value == "off"))
        facts.readsBlocks = value == "on";
    else
        throw Error("A device has no \"" + name + " " + value + "\".");
}

// --- The script

class Player {
public:
    explicit Player(const fs::path& script) {
        settings_.offscreen = true;
        settings_.folder = "build/play/scripts" / script.stem();
        fs::remove_all(settings_.folder);  // every run begins alike
    }

    void play(Line& line) {
        const std::string word = line.takeWord("a word");
        if (word == "restart") {
            playground_.reset();
            open().openGame();
        } else if (!prepare(word, line)) {
            const auto action = std::ranges::find(actions, word, &Action::word);
            if (action == std::end(actions)) throw Error("There is no line \"" + word + "\".");
            if (!playground_) open().openGame();
            action->run(*playground_, line);
        }
        line.end();
    }

private:
    // Lines that come before the game opens.
    bool prepare(const std::string& word, Line& line) {
        constexpr std::string_view words[] = {"size", "player", "device", "newcomer", "stage", "real-time"};
        if (std::ranges::find(words, word) == std::end(words)) return false;
        if (playground_) throw Error("\"" + word + "\" comes before everything else.");
        if (word == "size") {
            const Point size = line.takePoint("a size");
            if (size.x < 1 || size.y < 1) throw Error("A stage has to have a size.");
            settings_.width = int(size.x);
            settings_.height = int(size.y);
        } else if (word == "player") {
            settings_.player = line.takeWord("a name");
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

    Playground& open() {
        if (!isRealTime_) platform::Clock::drive();
        playground_ = std::make_unique<Playground>(settings_);
        return *playground_;
    }

    PlaygroundSettings settings_;
    bool isRealTime_ = false;
    std::unique_ptr<Playground> playground_;
    Ref<Object> stage_;  // instead of the game
};

}  // namespace

bool playScript(const fs::path& script) {
    std::ifstream file(script);
    if (!file || fs::is_directory(script)) {
        std::cerr << script.string() << " cannot be read.\n";
        return false;
    }
    int number = 0;
    try {
        Player player(script);
        for (std::string text; std::getline(file, text);) {
            ++number;
            Line line(text);
            if (!line.isEmpty()) player.play(line);
        }
    } catch (const std::exception& error) {
        std::cerr << script.string() << ":" << number << ": " << error.what() << std::endl;
        return false;
    }
    return true;
}

}  // namespace fern::sandbox
