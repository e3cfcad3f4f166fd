/*
 * Opens windows for a script, looks them over and asks what they show. Arguments come as a JSON
 * list in which names beginning with "@" are exchanged for live objects of the game. "glance-at"
 * builds on "open" and takes one window through its whole life, with a picture for the album.
 * "all-windows-seen" then compares the playground's set of seen windows with the full list of
 * kinds, so it belongs after those visits.
 */
#include "buildings/Building.h"
#include "buildings/IBuildingBehaviour.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/CompletitionComponent.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/PopupKind.h"
#include "platform/io/Formats.h"
#include "platform/stage/TextField.h"
#include "quests/Quest.h"
#include "quests/QuestManager.h"
#include "quests/requirements/CompletitionRequirement.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"
#include "social/neighbours/FacebookFriendBehaviour.h"
#include "social/neighbours/FriendData.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

// "@statue" is an object of the map or an enemy, "@TABLE:ID" a row, "@quest:ID" and so on what they say.
Value thingCalled(std::string_view name) {
    const std::size_t colon = name.find(':');
    if (colon == name.npos) {
        for (const Ref<WorldObject>& object : objectsOnMap())
            if (object->getId() == name) return object;
        for (const Ref<Enemy>& enemy : G::enemiesMgr->getEnemiesByType(name)) return enemy;
        throw Error("There is no \"" + std::string(name) + "\" on the map.");
    }
    const std::string_view kind = name.substr(0, colon), id = name.substr(colon + 1);
    if (kind == "behaviour") return thingCalled(id).as<Building>()->buildingBehaviour;
    if (kind == "neighbour") return FacebookFriendBehaviour::getNeighbourData(id);
    if (kind == "quest") return G::questMgr->getQuest(id);
    if (kind == "requirement") return G::questMgr->getQuest(id)->completeComponent->completitionRequirements().at(0);
    return G::cnt->getData(kind, id);
}

void open(Playground& playground, Line& line) {
    const std::string name = line.takeWord("the name of a window");
    Value arguments = line.isEmpty() ? Value::list() : readJson(line.takeRest("a list"));
    if (!arguments.isList()) throw Error("The arguments of a window are a JSON list.");
    // Only the list's own entries are exchanged, not those of lists within it: ["@quest:ID", 3]
    // becomes the quest and 3. Without a list the window gets no arguments.
    for (Value& argument : arguments.edit())
        if (argument.text().starts_with('@')) argument = thingCalled(argument.text().substr(1));
    G::popwMgr->addPopup(name, arguments.edit());
    playground.playFrame();
}

// The whole life of a window: it opens, gets its sharp pictures, is scrolled both ways, and closes.
void glanceAt(Playground& playground, Line& line) {
    // A copy, because the word is taken out of the line below and the name is needed until the
    // end.
    const std::string name(line.peekWord());
    if (G::popwMgr->getCurrentPopupType() == name)
        line.takeWord("the name of a window");  // the player's own way has led there
    else
        open(playground, line);
    if (G::popwMgr->getCurrentPopupType() != name)
        throw Error("The current window is \"" + G::popwMgr->getCurrentPopupType() + "\".");
    // Held weakly, so that this method does not itself keep alive the window whose end it waits
    // for.
    const WeakRef<MobilePopupWindow> window = G::popwMgr->currentPopup();
    waitForWindowToStand(playground);
    playground.play(0.5);
    playground.album().addWindow(playground, name);

    const double width = playground.stage().stageWidth(), height = playground.stage().stageHeight();
    // First sideways, then upwards: on a stage 1000 wide the first drag runs from 800 to 200.
    playground.drag({0.8 * width, 0.6 * height}, {0.2 * width, 0.6 * height}, 0.2);
    playground.drag({0.5 * width, 0.7 * height}, {0.5 * width, 0.3 * height}, 0.2);
    playground.play(0.5);

    // Removes one window at each poll until none is left, so windows that come up behind the first
    // are closed as well.
    const auto close = [] {
        G::popwMgr->removeCurrentPopup();
        return G::popwMgr->isEmpty();
    };
    if (!playground.playUntil(close, patience)) throw Error("The window does not close.");
    // Closing takes a window off the screen, but a Ref left somewhere would still hold it. The
    // weak reference finds that out.
    if (!playground.playUntil([&] { return !window.lock(); }, 5)) throw Error("The closed window lives on.");
}

void expectAllWindowsSeen(Playground& playground, Line&) {
    for (const std::vector<PopupKind>* room : popupsByRoom)
        for (const PopupKind& kind : *room)
            if (!playground.windowsSeen().contains(std::string(kind.name)))
                throw Error("The window \"" + std::string(kind.name) +
                            "\" has not been open. It wants a line in tests/play/parts/every-window.play.");
}

bool isWindow(Playground&, std::string_view name) {
    if (name == "none") return !G::popwMgr || G::popwMgr->isEmpty();
    return G::popwMgr && G::popwMgr->getCurrentPopupType() == name;
}

// Goes through the tree in depth. A hidden child is passed over with everything inside it, and the
// text has to stand within a single field, though it may be just a part of it.
bool displayListShows(const platform::Container& container, std::string_view text) {
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        if (!child->visible()) continue;
        if (const auto field = refCast<platform::TextField>(child); field && field->text().find(text) != text.npos)
            return true;
        if (const auto inner = refCast<platform::Container>(child); inner && displayListShows(*inner, text))
            return true;
    }
    return false;
}

// Text can stand on the stage's display list or in a widget, so both are searched.
bool shows(Playground& playground, std::string_view detail) {
    const std::string text = withSpaces(detail);
    return displayListShows(playground.stage(), text) ||
           std::ranges::any_of(visibleWidgets(), [&](const auto& widget) { return showsText(*widget, text); });
}

}  // namespace

extern const Words windowWords = {
    .lines = {{"open", open}, {"glance-at", glanceAt}, {"all-windows-seen", expectAllWindowsSeen}},
    .states =
        {
            {"window", isWindow},
            {"shows", shows},
        },
    .figures = {{"windows-seen", "windows",
                 [](Playground& playground) { return double(playground.windowsSeen().size()); }}},
};

}  // namespace fern::sandbox
