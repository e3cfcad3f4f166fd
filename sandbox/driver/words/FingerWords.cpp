/*
 * Turns script lines into touches and keys. Taps and drags go through the playground, while
 * pinches and single fingers speak to the application directly and play the frames themselves. A
 * place may be given as a point or, for taps, as a name that is looked up at the moment of the
 * tap.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

using platform::Application;

constexpr int finger = 0;
constexpr int secondFinger = 1;

void tapOn(Playground& playground, const std::string& target) {
    Point place;
    // Text that reads as a point is never looked up as a name.
    if (!readPoint(target, place)) {
        const auto found = findPlace(playground, target);
        if (!found) throw Error("There is nothing called \"" + target + "\" to tap.");
        place = *found;
    }
    playground.tap(place);
}

void tap(Playground& playground, Line& line) { tapOn(playground, line.takeRest("a place or a name")); }

// Each tap waits for the work of the last, and for the windows that it has brought to be closed.
void tapUntil(Playground& playground, Line& line) {
    constexpr int mostTaps = 40;
    const std::string state = line.takeWord("a state"), target = line.takeRest("a place or a name");
    const auto isOver = [&] { return holds(playground, state); };
    // An open window also ends the wait, since it may keep the game from becoming idle until
    // "settle" has dealt with it.
    const auto isAtRest = [&] { return holds(playground, "idle") || !holds(playground, "window:none"); };
    // The state is asked before the first tap, so one that already holds costs no tap at all.
    for (int taps = 0; taps < mostTaps && !isOver(); ++taps) {
        tapOn(playground, target);
        playground.playUntil(isAtRest, patience);
        // The state gets half a second more to come true before the windows are settled and the
        // next tap follows.
        if (playground.playUntil(isOver, 0.5)) return;
        Line nothing("");
        actionOf("settle").run(playground, nothing);
    }
    if (!isOver()) throw Error("\"" + state + "\" did not come true.");
}

void drag(Playground& playground, Line& line) {
    const Point from = line.takePoint("the beginning"), to = line.takePoint("the end");
    playground.drag(from, to, line.takeNumber("the seconds"));
}

void pinch(Playground& playground, Line& line) {
    const Point center = line.takePoint("the middle");
    const double factor = line.takeNumber("the factor"), seconds = line.takeNumber("the seconds");
    // The reach is bounded by the nearer side edge and by 300. With the middle at 200 on a stage
    // 1000 wide it is 200.
    const double widest = std::min({center.x, playground.stage().stageWidth() - center.x, 300.0});
    // The wider end of the gesture gets the full reach. With a reach of 200, factor 2 goes from
    // 100 to 200 and factor 0.5 from 200 to 100, so neither finger leaves the stage sideways.
    const double begin = factor > 1 ? widest / factor : widest;

    Application& application = playground.application();
    application.touchDown(finger, center.x - begin, center.y);
    application.touchDown(secondFinger, center.x + begin, center.y);
    playground.playFrame();
    double spread = begin;
    playground.overTime(seconds, [&](double share) {
        // The spread is kept outside the callback so that the fingers are lifted where they last
        // moved to.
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
    // The finger stays as the line leaves it: a "press" holds until a "lift" with the same number,
    // and other lines can be played in between.
    const int number = int(line.takeNumber("a finger"));
    const Point place = line.takePoint("a place");
    (playground.application().*touch)(number, place.x, place.y);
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

}  // namespace

extern const Words fingerWords = {
    .lines =
        {
            {"tap", tap},
            {"tap-until", tapUntil},
            {"drag", drag},
            {"pinch", pinch},
            {"press", useFinger<&Application::touchDown>},
            {"move", useFinger<&Application::touchMove>},
            {"lift", useFinger<&Application::touchUp>},
            {"type", type},
            {"enter", enter},
            {"back", back},
        },
};

}  // namespace fern::sandbox
