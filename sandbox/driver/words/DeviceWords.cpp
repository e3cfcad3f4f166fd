/*
 * Plays the part of the device around the game: its dialogs, the trip to the background, the
 * graphics context, the clock and the network. Words that change what the game sees at once also
 * play a frame, so that the next line meets a game that has had a chance to react.
 */
#include <algorithm>

#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

using platform::Application;
using platform::Device;

void answer(Playground& playground, Line& line) {
    Device& device = Device::instance();
    if (!device.isDialogOpen()) throw Error("No dialog is open.");

    const std::string label = line.takeRest("a label or a number");
    const auto& labels = device.dialogLabels();
    auto index = std::ranges::find(labels, label) - labels.begin();
    double number = 0;
    // A label wins over a number. With the buttons "Yes" and "No", the answer "2" matches no label
    // and becomes index 1, which is "No". "0" becomes -1 and is turned down below.
    if (index == std::ssize(labels) && readNumber(label, number)) index = std::ptrdiff_t(number) - 1;
    if (index < 0 || index >= std::ssize(labels)) throw Error("The dialog has no button \"" + label + "\".");
    device.answerDialog(int(index));
    playground.playFrame();
}

void background(Playground& playground, Line& line) {
    const double seconds = line.takeNumber("the seconds");
    playground.application().sendToBackground();
    // Time is played while the application is in the background, and one more frame after its
    // return.
    playground.play(seconds);
    playground.application().returnToForeground();
    playground.playFrame();
}

void loseContext(Playground& playground, Line&) {
    playground.application().loseGpuContext();
    playground.playFrame();
}

// Nobody plays on meanwhile, and no connection notices.
void sleep(Playground&, Line& line) { platform::Clock::advance(line.takeNumber("the seconds") * 1000); }

void network(Playground&, Line& line) {
    const std::string state = line.takeWord("\"on\" or \"off\"");
    // Any other word is refused, since the comparison below would take it for "off".
    if (state != "on" && state != "off") throw Error("The network is \"on\" or \"off\".");
    Application::setNetworkReachable(state == "on");
}

}  // namespace

extern const Words deviceWords = {
    .lines =
        {
            {"answer", answer},
            {"background", background},
            {"lose-context", loseContext},
            {"network", network},
            {"sleep", sleep},
        },
    .states =
        {
            {"dialog", [](Playground&, std::string_view) { return Device::instance().isDialogOpen(); }},
            {"exit", [](Playground& playground, std::string_view) { return playground.application().isExiting(); }},
        },
};

}  // namespace fern::sandbox
