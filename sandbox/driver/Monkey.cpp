/*
 * Plays the game by chance, one step after another, and throws when the game ends or the player's
 * amounts go wrong. A step deals with whatever lies on top, or else draws a habit by weight for
 * the open window or the map, then lets the game run for a moment and checks the amounts. The way
 * home is a separate path, which tries one means of closing after another until nothing is open.
 * The choices share one generator, which starts from the seed, and one table of counts, which
 * steers them to what was chosen least.
 */
#include "sandbox/driver/Monkey.h"

#include <iostream>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/ribbons/HudRibbon.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Pupil.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"
#include "social/Friends.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

using platform::Clock;
using platform::Device;

namespace {

constexpr int leaveTitleText = 4615;
constexpr int triesToGetHome = 120;
// When a window has been open for more steps than this in a row, actInWindow() leaves off playing
// and calls stepBack().
constexpr int patienceWithWindows = 30;  // steps
constexpr int finger = 0;

// Energy grows on either side by itself, happiness is the game's to count, and the server sets the stone circle's
// draws back only with the next one.
constexpr std::string_view countedApart[] = {GameEnum::ENERGY, GameEnum::HAPPINESS, "gacha_attempt"};

// A node counts as lying within itself, so the ribbon's own node passes in tapRibbon().
bool isWithin(const lumencore::Node& node, const lumencore::Node& outer) {
    return &node == &outer || (node.parent() && isWithin(*node.parent(), outer));
}

// Cards and tabs have no ids, and are told apart by where they lie.
std::string nameOf(const GUIContainer& widget) {
    std::string path;
    for (const GUIContainer* outer = &widget; outer; outer = outer->parent())
        if (!outer->containerId.empty()) path.insert(0, "/" + outer->containerId);
    // The place is counted in hundreds, so a card at 340,220 ends in "/3,2" and keeps its name
    // when it shifts by a few units. The name is the key in tries_, and a finer place would make
    // the same card look new.
    if (widget.containerId.empty() && (path.empty() || G::popwMgr->showsWindow()))
        path += "/" + std::to_string(int(widget.derivedX()) / 100) + "," + std::to_string(int(widget.derivedY()) / 100);
    return G::popwMgr->getCurrentPopupType() + path;
}

// Those of the social network's page.
void collectWebButtons(const platform::Container& container, std::vector<Point>& places) {
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        // A child named "close" counts at any depth, any other named child only directly inside a
        // "web page".
        if (child->name == "close" || (container.name == "web page" && !child->name.empty()))
            places.push_back(child->localToStage(child->bounds().center()));
        if (const auto inner = refCast<platform::Container>(child)) collectWebButtons(*inner, places);
    }
}

}  // namespace

// --- Playing

Monkey::Monkey(Playground& playground, unsigned seed, bool keepsDiary)
    : playground_(playground), luck_(seed), keepsDiary_(keepsDiary),
      firstAmounts_(G::player ? G::player->status.clone() : Value()) {}

// The clock is read only between steps, so the last step may run past the end. With zero or
// negative seconds nothing happens, which playUnlucky() relies on once its time is used up.
void Monkey::play(double seconds) {
    const double end = Clock::preciseNow() + seconds * 1000;
    while (Clock::preciseNow() < end) step();
}

void Monkey::playThroughTutorial(double seconds) {
    const double end = Clock::preciseNow() + seconds * 1000;
    while (Clock::preciseNow() < end && !Tutorial::isCompleted()) step();
}

// The deed comes first and then 0.05 to 0.4 seconds of play, so that the checks below see what the
// deed has led to. The amounts are looked at only while the village stands.
void Monkey::step() {
    act();
    playground_.play(0.05 * double(1 + below(8)));  // at times quicker than a window moves
    if (holds(playground_, "exit")) throw Error("The game has ended.");
    if (holds(playground_, "village")) checkAmounts();
}

// The order goes from what lies on top to what lies below: a dialog, the publisher or a web page,
// loading, a focused text field, the tutorial's hint, a window, the map. Each case ends the act,
// so something further down is not reached while something above it is open.
void Monkey::act() {
    if (Device::instance().isDialogOpen()) return answerDialog(false);
    if (tapOutsideTheGame(false)) return;
    if (!holds(playground_, "village")) return tapAnywhere();
    if (playground_.stage().focus() && below(2) == 0) return type();
    if (!runningTutorialStep().empty() && below(2) == 0) {
        tell("follows the hint of step " + runningTutorialStep());
        return followHint(playground_, unsigned(luck_()));
    }
    G::popwMgr->showsWindow() ? actInWindow() : actOnMap();
}

void Monkey::actInWindow() {
    // In one step of four it acts without waiting, while the window may still be moving.
    if (below(4) > 0) waitForWindowToStand(playground_);
    // The count goes back to 0 only in actOnMap(). The first call thus passes 31, which stepBack()
    // replaces by a random attempt below 8, as it does for all later ones.
    if (++stepsInWindows_ > patienceWithWindows) return stepBack(stepsInWindows_, true);
    followOneOf({{&Monkey::tapWidget, 12},
                 {&Monkey::tapAgain, 2},
                 {&Monkey::tapAnywhere, 2},
                 {&Monkey::drag, 3},
                 {&Monkey::pressBack, 1}});
}

void Monkey::actOnMap() {
    stepsInWindows_ = 0;
    // With something in hand, three steps of four go to placing it. The fourth goes on below as if
    // the hand were empty.
    if (AbstractPlacementBehaviour::inHand() && below(4) > 0)
        return followOneOf(
            {{&Monkey::carry, 3}, {&Monkey::accept, 3}, {&Monkey::tapRibbon, 2}, {&Monkey::tapAnywhere, 1}});
    if (HudRibbon::getCurrentRibbon() && below(2) == 0) return tapRibbon();
    if (G::stateMgr->isInFriendMode() && below(3) > 0) return tapMapObject();
    followOneOf({{&Monkey::tapMapObject, 30},
                 {&Monkey::tapFigure, 8},
                 {&Monkey::tapWidget, 14},
                 {&Monkey::tapAgain, 8},
                 {&Monkey::tapAnywhere, 3},
                 {&Monkey::liftMapObject, 2},
                 {&Monkey::drag, 2},
                 {&Monkey::restFinger, 3},
                 {&Monkey::watch, 4},
                 {&Monkey::pressBack, 4},
                 {&Monkey::travel, 1}});
}

void Monkey::followOneOf(std::initializer_list<Habit> habits) {
    // Each habit gets as many lots as its weight. In a window there are 12 + 2 + 2 + 3 + 1 = 20
    // lots, so tapWidget() is drawn in 12 of 20 cases. The weights must not all be 0, since
    // below(0) would divide by zero.
    std::vector<void (Monkey::*)()> lots;
    for (const Habit& habit : habits) lots.insert(lots.end(), habit.weight, habit.deed);
    (this->*lots[below(lots.size())])();
}

// The server is asked now and then only, since it answers with the whole village.
void Monkey::checkAmounts() {
    // A debt from the start is allowed but must not grow: who began with -5 may have -5, but not
    // -6. Who began with 20 must not fall below 0.
    for (const auto [name, amount] : G::player->status.members())
        if (amount.toInt() < std::min(0, firstAmounts_[name].toInt()))
            throw Error("The player has " + amount.toText() + " " + std::string(name) + ".");
    if (++steps_ < 20) return;
    // From step 20 to 59 the server is asked only at rest, when both sides must agree. From step
    // 60 on it is asked in any case, and if the game is still busy only a negative amount is an
    // error, since the two sides may differ in the middle of a deed.
    const bool isAtRest = Tutorial::isCompleted() && isHome(false) && holds(playground_, "idle");
    if (!isAtRest && steps_ < 60) return;
    steps_ = 0;
    const Value state = playground_.server().state(G::cfg->getPlayerId());
    for (const Value& kept : state["characteristics"].items()) {
        const std::string name = kept["name"].toText();
        const int amount = kept["amount"].toInt(), shown = G::player->status[name].toInt();
        const bool mustAgree = isAtRest && std::ranges::find(countedApart, name) == std::end(countedApart);
        if (amount < 0 || (mustAgree && amount != shown))
            throw Error("The server keeps " + std::to_string(amount) + " " + name + ", and the game shows " +
                        std::to_string(shown) + ".");
    }
}

void Monkey::tell(const std::string& deed) const {
    // The time is in seconds since midnight UTC. The flush puts each deed out before it is done,
    // so the last entry names the deed during which a crash came.
    if (keepsDiary_) std::cout << std::to_string(Clock::secondsSince1970() % 86400) + " " + deed + "\n" << std::flush;
}

// --- The way home

bool Monkey::isHome(bool staysOnVisit) {
    if (!holds(playground_, "village") || !holds(playground_, "window:none")) return false;
    for (const char* above : {"dialog", "publisher-asks", "publisher-screen"})
        if (holds(playground_, above)) return false;
    if (G::visitMgr->loadingVillage) return false;
    // Until the tutorial is completed, the mode of the village does not matter.
    return !Tutorial::isCompleted() || G::stateMgr->isInNormalMode() || (staysOnVisit && G::stateMgr->isInFriendMode());
}

// What closes most things comes first; some want an answer instead.
void Monkey::stepBack(int attempt, bool staysOnVisit) {
    if (Device::instance().isDialogOpen()) return answerDialog(true);
    if (tapOutsideTheGame(true) || !holds(playground_, "village")) return;
    // While a village loads there is nothing to close, except the ReloadWindow, which needs an
    // answer.
    if (G::visitMgr->loadingVillage && !holds(playground_, "window:ReloadWindow")) return;
    if (!staysOnVisit && !G::popwMgr->showsWindow() && tapWidgetCalled("go_home")) return;
    if (attempt >= 16) attempt = int(below(8));  // a fixed order may go round in circles
    // The attempts go round in fours: 0 taps "close" or "cancel", or else goes back like 1, 2 taps
    // "ok", and 3 taps anywhere if a window is open. Attempt 7 taps some widget instead, as does
    // whatever finds nothing to do. During the tutorial the back key is left out, so 0 and 1 may
    // end at a widget too.
    if (attempt % 4 == 0 && (tapWidgetCalled("close") || tapWidgetCalled("cancel"))) return;
    if (attempt % 4 <= 1 && Tutorial::isCompleted()) return pressBack();
    if (attempt % 4 == 2 && tapWidgetCalled("ok")) return;
    attempt % 8 == 3 && G::popwMgr->showsWindow() ? tapAnywhere() : tapWidget();
}

void Monkey::closeEverything(bool staysOnVisit) {
    for (int attempt = 0; attempt < triesToGetHome; ++attempt) {
        waitForWindowToStand(playground_);
        // While a tutorial step runs, the way home is left to reachNextTutorialStep(), and
        // isHome() is not asked afterwards. A dialog or the ReloadWindow comes before that, since
        // either is handled by stepBack().
        if (!runningTutorialStep().empty() && !Device::instance().isDialogOpen() &&
            !holds(playground_, "window:ReloadWindow"))
            return reachNextTutorialStep(playground_);
        if (isHome(staysOnVisit)) return;
        stepBack(attempt, staysOnVisit);
        // What was closed needs time to go before isHome() looks again. A dialog that opens
        // meanwhile is declined at once, before the wait for the window in the next round.
        playground_.play(0.5);
        if (Device::instance().isDialogOpen()) answerDialog(true);
    }
    const std::string window = G::popwMgr ? G::popwMgr->getCurrentPopupType() : "";
    throw Error("The monkey cannot get back to its village" + (window.empty() ? "." : " from \"" + window + "\"."));
}

void Monkey::goHome() { closeEverything(false); }

// What is picked up may bring a level, and with it the next window.
void Monkey::settle() {
    const auto isDisturbed = [&] { return !holds(playground_, "window:none") || holds(playground_, "dialog"); };
    for (int round = 0; round < 20; ++round) {
        closeEverything(true);
        // The wait ends at rest or as soon as something opens, which is why both are asked again
        // below. If something has opened, the next round closes it.
        playground_.playUntil([&] { return holds(playground_, "idle") || isDisturbed(); }, patience);
        if (holds(playground_, "idle") && !isDisturbed()) return;
    }
    throw Error("The game does not settle.");
}

// --- What it does

// Of three by luck, the one that it has tried least.
std::size_t Monkey::chooseOneOf(const std::vector<std::string>& names) {
    // The names must not be empty. Draws with counts of 4, 1 and 1 yield the second: a later draw
    // wins only when it was tried less often, not on a tie. Equal names share one count, whether
    // they belong to widgets, objects or figures.
    std::size_t chosen = below(names.size());
    for (int draw = 1; draw < 3; ++draw)
        if (const std::size_t other = below(names.size()); tries_[names[other]] < tries_[names[chosen]]) chosen = other;
    ++tries_[names[chosen]];
    return chosen;
}

// The last answer is the one that declines.
void Monkey::answerDialog(bool declines) {
    Device& device = Device::instance();
    const std::size_t count = device.dialogLabels().size();
    // A dialog that begins with this text gets its last answer even when the caller leaves the
    // choice to luck.
    const bool wouldLeave = device.dialogText().starts_with(G::cnt->getLockit(leaveTitleText));
    const std::size_t answer = declines || wouldLeave ? count - 1 : below(count);
    tell("answers " + device.dialogLabels()[answer] + " to " + device.dialogText());
    device.answerDialog(int(answer));
}

// What the publisher and the social network show lies above everything.
bool Monkey::tapOutsideTheGame(bool declines) {
    if (holds(playground_, "publisher-asks")) {
        // When it need not decline, it says yes in two cases of three. peekWord() leaves the word
        // in the line, where the action still has to read it.
        Line answer(!declines && below(3) > 0 ? "yes" : "no");
        tell("answers the publisher " + std::string(answer.peekWord()));
        actionOf("publisher-answer").run(playground_, answer);
        return true;
    }
    const platform::Stage& stage = playground_.stage();
    std::vector<Point> places;
    collectWebButtons(stage, places);
    // The spot replaces all buttons found so far. On a stage of 1000 by 600 it is 500,486.
    if (holds(playground_, "publisher-screen")) places = {{stage.stageWidth() * 0.5, stage.stageHeight() * 0.81}};
    if (!places.empty()) tap(places[below(places.size())], "a page");
    // True means that something lay above the game, and so the caller does nothing else in this
    // step.
    return !places.empty();
}

Point Monkey::anywhere() {
    // Whole numbers from 0 up to the size less one. The braces fix the order of the two draws, x
    // before y, so that the same seed gives the same places.
    const platform::Stage& stage = playground_.stage();
    return {double(below(std::size_t(stage.stageWidth()))), double(below(std::size_t(stage.stageHeight())))};
}

void Monkey::tap(Point place, const std::string& what) {
    tell("taps " + what + " at " + std::to_string(int(place.x)) + "," + std::to_string(int(place.y)));
    playground_.tap(lastTap_ = place);
}

bool Monkey::tapOneOf(std::vector<Ref<GUIContainer>> widgets) {
    std::vector<std::string> names;
    for (const Ref<GUIContainer>& widget : widgets) names.push_back(nameOf(*widget));
    // What cannot be touched is dropped and another is drawn, until one can be tapped or none is
    // left. Both lists must lose the same index, or the names would no longer fit the widgets. A
    // dropped widget keeps its raised count and so is drawn less readily later.
    while (!widgets.empty()) {
        const std::size_t chosen = chooseOneOf(names);
        if (const auto place = placeToTouch(*widgets[chosen]->node, areaOf(*widgets[chosen]))) {
            widgets.clear();  // nothing is kept alive for the monkey's sake
            tap(*place, names[chosen]);
            return true;
        }
        widgets.erase(widgets.begin() + std::ptrdiff_t(chosen));
        names.erase(names.begin() + std::ptrdiff_t(chosen));
    }
    return false;
}

bool Monkey::tapWidgetCalled(std::string_view id) {
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) { return widget->containerId != id; });
    return tapOneOf(std::move(widgets));
}

void Monkey::tapWidget() {
    // Two taps of three go to widgets with an id, the third to those with an image, whether they
    // have an id or not. Otherwise cards and tabs would never be chosen here.
    const bool wantsButton = below(3) > 0;  // cards and tabs have no names
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) {
        return !takesTouches(*widget->node) || (wantsButton ? widget->containerId.empty() : !widget->hasImage());
    });
    if (!tapOneOf(std::move(widgets))) tapAnywhere();
}

Point Monkey::placeOfSomeObject() {
    auto objects = objectsOnMap();
    if (!Tutorial::isCompleted())  // then nobody can move the view
        std::erase_if(objects, [](const Ref<WorldObject>& object) {
            return !isOnScreen(TransformationUtil::worldToStage(object->getTile()->transformedCenter));
        });
    if (objects.empty()) return anywhere();
    std::vector<std::string> names;
    for (const Ref<WorldObject>& object : objects) names.push_back(object->getId());
    const Ref<WorldObject> object = objects[chooseOneOf(names)];
    // Only the chosen object is still held while bringIntoReach() may play a frame.
    objects.clear();
    tell("looks at " + object->getId() + " on " + std::to_string(object->getAnchor().column) + "," +
         std::to_string(object->getAnchor().row));
    return bringIntoReach(playground_, *object);
}

void Monkey::tapMapObject() { tap(placeOfSomeObject(), "it"); }

// There is much land, and most of it is far from being for sale.
void Monkey::tapFigure() {
    if (!Tutorial::isCompleted() || G::visitMgr->loadingVillage) return tapAnywhere();
    std::vector<std::string> names = namesOfFigures();
    // In five taps of six the land that is locked or for sale is left out. For the name "exp_a:1"
    // the state asked for is that of "land:exp_a".
    if (below(6) > 0)
        std::erase_if(names, [&](const std::string& name) {
            const std::string land = "land:" + name.substr(0, name.find(':'));
            return name.starts_with("exp_") &&
                   (holds(playground_, land + "=locked") || holds(playground_, land + "=for-sale"));
        });
    if (names.empty()) return tapMapObject();
    const std::string name = names[chooseOneOf(names)];
    // anywhere() is called even when the figure is found, so the luck moves on by two draws either
    // way.
    tap(placeOfFigureCalled(playground_, name).value_or(anywhere()), name);
}

void Monkey::liftMapObject() {
    const Point place = placeOfSomeObject();
    tell("holds it");
    playground_.application().touchDown(finger, place.x, place.y);
    // It holds until something is in hand, but for 2 seconds at most, and lets go at the same
    // place. What is in hand by then is left to carry() or accept() in later steps.
    playground_.playUntil([] { return bool(AbstractPlacementBehaviour::inHand()); }, 2);
    playground_.application().touchUp(finger, place.x, place.y);
}

void Monkey::tapRibbon() {
    const Ref<HudRibbon> ribbon = HudRibbon::getCurrentRibbon();
    auto widgets = widgetsAtHand();
    // Without a ribbon every widget is erased, and the tap goes to any widget. This happens when
    // something is in hand but no ribbon is shown.
    std::erase_if(widgets, [&](const auto& widget) { return !ribbon || !isWithin(*widget->node, *ribbon->node); });
    if (!tapOneOf(std::move(widgets))) tapWidget();
}

void Monkey::accept() {
    if (!tapWidgetCalled("accept")) tapWidget();
}

// The one short cut that it knows: by luck alone it would seldom leave its village.
void Monkey::travel() {
    const Friends::List neighbours = Friends::getNeighboursCopy();
    if (!Tutorial::isCompleted() || !G::stateMgr->isInNormalMode() || !holds(playground_, "idle")) return watch();
    // One number more than there are neighbours stands for the tutor: with 3 neighbours, 0 to 2
    // choose one of them and 3 the tutor. Without neighbours it is the tutor every time.
    const std::size_t chosen = below(neighbours.size() + 1);
    const std::string host(chosen < neighbours.size() ? neighbours[chosen]->id : Friends::TUTOR_ID);
    tell("visits " + host);
    G::visitMgr->changeVillage(host);
}

// Something must be in hand. actOnMap() makes sure of it and no frame is played in between.
void Monkey::carry() {
    const Point foot = TransformationUtil::worldToStage(AbstractPlacementBehaviour::inHand()->getPosition());
    if (!isOnScreen({foot.x, foot.y - 10})) return tapAnywhere();
    tell("carries " + AbstractPlacementBehaviour::inHand()->getId());
    playground_.drag({foot.x, foot.y - 10}, anywhere(), 0.2);
}

void Monkey::drag() {
    const Point from = anywhere(), to = anywhere();
    tell("drags");
    playground_.drag(from, to, 0.1 * double(1 + below(5)));
}

// The second finger comes down anywhere, also on a button.
void Monkey::restFinger() {
    const Point place = anywhere();
    tell("rests a finger");
    playground_.application().touchDown(finger + 1, place.x, place.y);
    // The other finger stays down through the whole drag or tap and is lifted only afterwards,
    // where it came down.
    below(2) == 0 ? drag() : tapWidget();
    playground_.application().touchUp(finger + 1, place.x, place.y);
}

void Monkey::type() {
    constexpr const char* words[] = {"Ada", "Жанна", " ", "%p{0}", "a@b \"c\" \\", "a rather long name for anybody"};
    tell("types");
    playground_.application().typeText(words[below(std::size(words))]);
    if (below(2) == 0) playground_.application().pressKey(platform::KeyEvent::enter, platform::KeyEvent::enter);
}

void Monkey::watch() {
    // For 6 seconds at most; a window that opens ends it early, so that the next step can deal
    // with it.
    playground_.playUntil([&] { return holds(playground_, "idle") || !holds(playground_, "window:none"); }, 6);
}

void Monkey::pressBack() {
    tell("goes back");
    playground_.application().pressKey(platform::KeyEvent::back);
}

}  // namespace fern::sandbox
