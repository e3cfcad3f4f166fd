/*
 * Answers what a script asks about the running game, by name. holds() and describe() look names up
 * in tables whose rows carry a function without captures, and findPlace() tries its finders in
 * turn until one gives a point. Everything is read afresh from the globals, the stage or the
 * server at each call; nothing is remembered here. Since a script can ask before the game has come
 * far, the rows test the globals that are not there from the start.
 */
#include "sandbox/driver/States.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <unistd.h>

#include "core/Config.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/clips/Clip.h"
#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"
#include "media/Layers.h"
#include "platform/device/Device.h"
#include "platform/gpu/Gpu.h"
#include "sandbox/driver/Line.h"
#include "startup/Main.h"
#include "startup/MobileLoader.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern::sandbox {

namespace {

// --- Places

std::optional<Point> placeOnDisplayList(const platform::Container& container, const std::string& name) {
    // Depth first: a child is compared before its own children, and all that is inside it before
    // its next sibling.
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        if (child->name == name) {
            const Rectangle bounds = child->bounds();
            // The bounds are in the child's own coordinates, so their middle is taken first and
            // then carried to the stage: {10, 20, 100, 40} gives (60, 40) there.
            return child->localToStage({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
        }
        if (const auto inner = refCast<platform::Container>(child))
            if (const auto place = placeOnDisplayList(*inner, name)) return place;
    }
    return std::nullopt;
}

// The first that is in the picture, on the ground where it stands.
std::optional<Point> placeOnMap(const platform::Stage& stage, std::string_view contentId) {
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) {
            // A tile whose place lies outside the picture is passed over too, so the answer may be
            // a later tile with the same content, or none although the map has some.
            if (!tile->collider || tile->collider->getId() != contentId) continue;
            const Point place = TransformationUtil::worldToStage(tile->transformedCenter);
            if (Rectangle{0, 0, double(stage.stageWidth()), double(stage.stageHeight())}.contains(place.x, place.y))
                return place;
        }
    return std::nullopt;
}

using PlaceFinder = std::optional<Point> (*)(Playground& playground, const std::string& name);

// In this order.
constexpr PlaceFinder placeFinders[] = {
    [](Playground& playground, const std::string& name) { return placeOnDisplayList(playground.stage(), name); },
    [](Playground& playground, const std::string& name) { return placeOnMap(playground.stage(), name); },
};

// --- States

struct State {
    std::string_view name;
    // The detail is what follows the colon, and empty without one. Rows that need none ignore it.
    bool (*holds)(Playground& playground, std::string_view detail);
};

// "gold=120"
bool hasValue(const Value& amounts, std::string_view detail) {
    // For "gold=120" the sign is at 4, which leaves "gold" as the name and 120 as the number.
    // "gold", "gold=" and "gold=much" throw instead of answering no. The comparison is exact.
    const std::size_t sign = detail.find('=');
    double wanted = 0;
    if (sign == detail.npos || !readNumber(detail.substr(sign + 1), wanted))
        throw Error("A value is asked for as NAME=NUMBER.");
    return amounts[detail.substr(0, sign)].toReal() == wanted;
}

// Before there is a player this is an empty value, so that a question can be asked at any time.
Value shownAmounts() { return G::player ? G::player->status : Value(); }

// What the server keeps of the player, by name.
Value keptAmounts(Playground& playground) {
    // Turns the list of the server into an object: {"name": "gold", "amount": 120} becomes "gold":
    // 120. That is the form of the shown amounts, so hasValue() and isInStep() can read both
    // alike.
    Value amounts = Value::object();
    const Value state = playground.server().state(G::cfg->getPlayerId());
    for (const Value& characteristic : state["characteristics"].items())
        amounts.set(characteristic["name"].text(), characteristic["amount"]);
    return amounts;
}

// The game shows just what the server keeps. Energy grows on either side by itself.
bool isInStep(Playground& playground) {
    // Goes by the names that the server keeps; an amount that only the game shows does not count.
    // Both sides are compared as whole numbers.
    const Value shown = shownAmounts(), kept = keptAmounts(playground);
    for (const auto [name, amount] : kept.members())
        if (name != "energy" && shown[name].toInt() != amount.toInt()) return false;
    return true;
}

bool isComicPlaying() {
    // Only the first renderable of the first child is looked at. The layer has to have a child
    // before getChild(0) is asked for, and a clip without animation data does not count as
    // playing.
    if (!G::layers || G::layers->introLayer->numChildren() == 0) return false;
    const auto clip = refCast<lumencore::Clip>(G::layers->introLayer->getChild(0)->getRenderable(0));
    return clip && clip->animationData();
}

// "splash", "loading" and "village" lean on the same MobileLoader::isShown(): the first and the
// last ask for it to be false, so neither can hold together with "loading".
constexpr State states[] = {
    {"dialog", [](Playground&, std::string_view) { return platform::Device::instance().isDialogOpen(); }},
    {"splash",
     [](Playground&, std::string_view) { return G::main && !G::hasBeenInitialized && !MobileLoader::isShown(); }},
    {"comic", [](Playground&, std::string_view) { return isComicPlaying(); }},
    {"loading", [](Playground&, std::string_view) { return MobileLoader::isShown(); }},
    {"village", [](Playground&, std::string_view) { return Main::gameStarted && !MobileLoader::isShown(); }},
    {"window",
     [](Playground&, std::string_view name) { return G::popwMgr && G::popwMgr->getCurrentPopupType() == name; }},
    {"value", [](Playground&, std::string_view detail) { return hasValue(shownAmounts(), detail); }},
    {"kept", [](Playground& playground, std::string_view detail) { return hasValue(keptAmounts(playground), detail); }},
    {"in-step", [](Playground& playground, std::string_view) { return isInStep(playground); }},
    {"in-view", [](Playground& playground,
                   std::string_view contentId) { return bool(placeOnMap(playground.stage(), contentId)); }},
    {"exit", [](Playground& playground, std::string_view) { return playground.application().isExiting(); }},
};

// --- Figures

struct Figure {
    std::string_view name;
    const char* unit;
    double (*measure)(Playground& playground);
};

// Counts the node itself and everything below it, hidden nodes too: a root with two children, one
// of which has a child, gives 4.
int countNodes(const lumencore::Node& node) {
    int count = 1;
    for (int i = 0; i < node.numChildren(); ++i) count += countNodes(*node.getChild(i));
    return count;
}

double residentMegabytes() {
    // The first two numbers of this Linux file are the whole and the resident size in pages. 5000
    // pages of 4096 bytes are 19.5 MB. If the file cannot be read, the result is 0.
    std::ifstream statistics("/proc/self/statm");
    double all = 0, resident = 0;
    statistics >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

constexpr Figure figures[] = {
    {"frame-ms", "ms", [](Playground& playground) { return playground.frameMilliseconds(); }},
    {"draw-calls", "calls",
     [](Playground& playground) {
         // The picture comes before the count, so that the draw calls are read after a drawing and
         // not from whatever went before.
         playground.picture();
         return double(playground.application().gpu().figures().drawCalls);
     }},
    {"nodes", "nodes", [](Playground&) { return G::device ? double(countNodes(*G::device->rootNode)) : 0.0; }},
    {"texture-memory", "MB",
     [](Playground& playground) { return double(playground.application().gpu().figures().texelBytes) / (1 << 20); }},
    {"memory", "MB", [](Playground&) { return residentMegabytes(); }},
};

template<class Table>
auto* findEntry(const Table& table, std::string_view name) {
    // Works for both tables, as each entry has a name. The pointer leads into the table itself and
    // is null for an unknown name, which each caller handles in its own way.
    const auto found = std::ranges::find(table, name, [](const auto& entry) { return entry.name; });
    return found == std::end(table) ? nullptr : &*found;
}

}  // namespace

bool holds(Playground& playground, const std::string& state) {
    // Only the first colon divides, so a detail may contain more of them: "window:a:b" asks for
    // the window "a:b".
    const std::size_t colon = state.find(':');
    const State* known = findEntry(states, std::string_view(state).substr(0, colon));
    if (!known) throw Error("There is no state \"" + state + "\".");
    // The case without a colon needs its own branch: npos + 1 is 0, and the whole name would
    // become the detail.
    return known->holds(playground, colon == state.npos ? "" : std::string_view(state).substr(colon + 1));
}

std::optional<Point> findPlace(Playground& playground, const std::string& name) {
    // The display list comes first, so a name that is both there and on the map gives the place on
    // the display list.
    for (const PlaceFinder find : placeFinders)
        if (const auto place = find(playground, name)) return place;
    return std::nullopt;
}

std::string describe(Playground& playground, const std::string& figure) {
    const Figure* known = findEntry(figures, figure);
    // What is not a figure is asked as a state, and holds() throws if it is not that either. A
    // state named like a figure could not be reached from here.
    if (!known) return figure + (holds(playground, figure) ? " yes" : " no");
    char value[40];
    // Six digits at most: 16.666667 becomes "frame-ms 16.6667 ms". The longest number in this
    // format takes 13 characters, so 40 are enough with the spaces.
    std::snprintf(value, sizeof value, " %.6g ", known->measure(playground));
    return figure + value + known->unit;
}

}  // namespace fern::sandbox
