#include <random>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Pupil.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

using platform::Device;

constexpr int leaveTitleText = 4615;
constexpr int triesToGetHome = 120;

// A player who knows nothing. Its luck is its own, so that the game's stays the same.
class Monkey {
public:
    Monkey(Playground& playground, unsigned seed) : playground_(playground), luck_(seed) {}

    void play(double seconds);
    void goHome();
    void closeEverything();  // but stays in a friend's village

private:
    std::size_t below(std::size_t count) { return luck_() % count; }
    Point anywhere();
    bool isHome();
    void act();
    void stepBack(int attempt);
    void answerDialog(bool declines);
    bool tapOneOf(std::vector<Ref<GUIContainer>> widgets);
    bool tapWidgetCalled(std::string_view id);
    void tapWidget();
    void tapMapObject();
    void tapAnywhere() { playground_.tap(anywhere()); }
    void drag();
    void type();
    void pressBack() { playground_.application().pressKey(platform::KeyEvent::back); }

    Playground& playground_;
    std::mt19937 luck_;
    bool staysOnVisit_ = false;
};

void Monkey::play(double seconds) {
    const double end = platform::Clock::preciseNow() + seconds * 1000;
    const bool isPupil = !runningTutorialStep().empty();  // who stops when the tutorial is over
    while (platform::Clock::preciseNow() < end && !(isPupil && Tutorial::isCompleted())) {
        act();
        playground_.play(0.05 * double(1 + below(8)));  // at times quicker than a window moves
    }
}

void Monkey::act() {
    if (Device::instance().isDialogOpen()) return answerDialog(false);
    if (!holds(playground_, "village")) return tapAnywhere();
    if (playground_.stage().focus() && below(2) == 0) return type();
    if (!runningTutorialStep().empty() && below(4) == 0) return followHint(playground_, unsigned(luck_()));

    constexpr void (Monkey::*habits[])() = {
        &Monkey::tapWidget,    &Monkey::tapWidget,    &Monkey::tapWidget,   &Monkey::tapWidget, &Monkey::tapWidget,
        &Monkey::tapMapObject, &Monkey::tapMapObject, &Monkey::tapAnywhere, &Monkey::drag,      &Monkey::pressBack};
    (this->*habits[below(std::size(habits))])();
}

// The last answer is the one that declines.
void Monkey::answerDialog(bool declines) {
    Device& device = Device::instance();
    const std::size_t count = device.dialogLabels().size();
    const bool wouldLeave = device.dialogText().starts_with(G::cnt->getLockit(leaveTitleText));
    device.answerDialog(int(declines || wouldLeave ? count - 1 : below(count)));
}

Point Monkey::anywhere() {
    const platform::Stage& stage = playground_.stage();
    return {double(below(std::size_t(stage.stageWidth()))), double(below(std::size_t(stage.stageHeight())))};
}

bool Monkey::tapOneOf(std::vector<Ref<GUIContainer>> widgets) {
    while (!widgets.empty()) {
        const auto chosen = widgets.begin() + std::ptrdiff_t(below(widgets.size()));
        const auto place = placeToTouch(*(*chosen)->node, areaOf(**chosen));
        widgets.erase(chosen);
        if (!place) continue;
        widgets.clear();  // nothing is kept alive for the monkey's sake
        playground_.tap(*place);
        return true;
    }
    return false;
}

bool Monkey::tapWidgetCalled(std::string_view id) {
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) { return widget->containerId != id; });
    return tapOneOf(std::move(widgets));
}

void Monkey::tapWidget() {
    const bool wantsButton = below(2) == 0;  // cards and tabs have no names
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) {
        return wantsButton ? widget->containerId.empty() : !widget->hasImage();
    });
    if (!tapOneOf(std::move(widgets))) tapMapObject();
}

void Monkey::tapMapObject() {
    auto objects = objectsOnMap();
    if (!Tutorial::isCompleted())  // then nobody can move the view
        std::erase_if(objects, [](const Ref<WorldObject>& object) {
            return !isOnScreen(TransformationUtil::worldToStage(object->getTile()->transformedCenter));
        });
    if (objects.empty() || G::popwMgr->showsWindow()) return tapAnywhere();
    playground_.tap(bringIntoReach(playground_, *objects[below(objects.size())]));
}

void Monkey::drag() {
    const Point from = anywhere(), to = anywhere();
    playground_.drag(from, to, 0.1 * double(1 + below(5)));
}

void Monkey::type() {
    constexpr const char* words[] = {"Ada", "Жанна", " ", "%p{0}", "a@b \"c\" \\", "a rather long name for anybody"};
    playground_.application().typeText(words[below(std::size(words))]);
    if (below(2) == 0) playground_.application().pressKey(platform::KeyEvent::enter, platform::KeyEvent::enter);
}

bool Monkey::isHome() {
    if (!holds(playground_, "village") || holds(playground_, "dialog") || !holds(playground_, "window:none"))
        return false;
    if (G::visitMgr->loadingVillage) return false;
    return !Tutorial::isCompleted() || G::stateMgr->isInNormalMode() ||
           (staysOnVisit_ && G::stateMgr->isInFriendMode());
}

// What closes most things comes first; some want an answer instead.
void Monkey::stepBack(int attempt) {
    if (Device::instance().isDialogOpen()) return answerDialog(true);
    if (!holds(playground_, "village") || G::visitMgr->loadingVillage) return;
    if (!staysOnVisit_ && !G::popwMgr->showsWindow() && tapWidgetCalled("go_home")) return;
    if (attempt % 4 == 0 && (tapWidgetCalled("close") || tapWidgetCalled("cancel"))) return;
    if (attempt % 4 <= 1 && Tutorial::isCompleted()) return pressBack();
    if (attempt % 4 == 2 && tapWidgetCalled("ok")) return;
    attempt % 8 == 3 && G::popwMgr->showsWindow() ? tapAnywhere() : tapWidget();
}

void Monkey::closeEverything() {
    staysOnVisit_ = true;
    goHome();
}

void Monkey::goHome() {
    for (int attempt = 0; attempt < triesToGetHome; ++attempt) {
        waitForWindowToStand(playground_);
        if (!runningTutorialStep().empty() && !Device::instance().isDialogOpen())
            return reachNextTutorialStep(playground_);
        if (isHome()) return;
        stepBack(attempt);
        playground_.play(0.5);
        if (Device::instance().isDialogOpen()) answerDialog(true);
    }
    const std::string window = G::popwMgr ? G::popwMgr->getCurrentPopupType() : "";
    throw Error("The monkey cannot get back to its village" + (window.empty() ? "." : " from \"" + window + "\"."));
}

// What is picked up may bring a level, and with it the next window.
void settle(Playground& playground, Line&) {
    for (int round = 0; round < 20; ++round) {
        Monkey(playground, 1).closeEverything();
        playground.playUntil([&] { return holds(playground, "idle") || !holds(playground, "window:none"); }, patience);
        if (holds(playground, "idle") && holds(playground, "window:none")) return;
    }
    throw Error("The game does not settle.");
}

void monkey(Playground& playground, Line& line) {
    Monkey player(playground, unsigned(line.takeNumber("a seed")));
    player.play(line.takeNumber("the seconds"));
    player.goHome();
}

}  // namespace

extern const Words monkeyWords = {.lines = {{"monkey", monkey}, {"settle", settle}}};

}  // namespace fern::sandbox
