/*
 * Turns a name from a script into the point on the stage where a touch should go. Once window and
 * buttons stand still, a row of finders is asked in a fixed order, and the first point wins. An
 * empty result hands the name on to the next finder, while an Error ends the search, since the
 * thing is there but cannot be reached. Finders for things on the map may move the camera and play
 * a frame, so a point holds only until the view moves again.
 */
#include "sandbox/driver/Places.h"

#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/IText.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "quests/tutorial/Tutorial.h"
#include "sandbox/driver/Line.h"
#include "sandbox/driver/Widgets.h"
#include "social/VisitManager.h"
#include "social/visits/ActionMarker.h"
#include "social/visits/VisitMacro.h"
#include "world/camera/Camera.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/sprites/SpriteManager.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

// A type of its own, so that placeOfFigureCalled() can catch this case alone and let other errors
// through.
struct Covered : Error {
    explicit Covered(const std::string& name) : Error("\"" + name + "\" is covered.") {}
};

// One of several with the same name. They are numbered from 1.
struct Wanted {
    std::string name;
    std::size_t number = 1;
};

// "wolf:2" means the second "wolf", and "wolf" alone the first. What follows the last colon must
// be a number of at least 1, or else the text stays whole: "window:10,20" keeps its colon because
// "10,20" is no number.
Wanted wantedBy(const std::string& target) {
    const std::size_t colon = target.rfind(':');
    double number = 0;
    if (colon == target.npos || !readNumber(target.substr(colon + 1), number) || number < 1) return {target};
    return {target.substr(0, colon), std::size_t(number)};
}

// "ID", or "OUTER/ID" for one that lies within another.
bool isNamed(const GUIContainer& widget, std::string_view name) {
    // Names are matched from the right. For "a/b/c" the widget must be "c", some container around
    // it "b", and some container around that one "a"; others may lie in between.
    const std::size_t slash = name.rfind('/');
    if (slash == name.npos) return widget.containerId == name;
    if (widget.containerId != name.substr(slash + 1)) return false;
    for (const GUIContainer* outer = widget.parent(); outer; outer = outer->parent())
        if (isNamed(*outer, name.substr(0, slash))) return true;
    return false;
}

// A widget that takes no touches gets one all the same, as from a player.
std::optional<Point> placeOfWidget(Playground&, const Wanted& wanted) {
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) { return !isNamed(*widget, wanted.name); });
    // Too few of them is no error, since a later finder may know the name. One that exists but is
    // covered throws instead, or the search would go on to something else of the same name.
    if (widgets.size() < wanted.number) return std::nullopt;
    const GUIContainer& widget = *widgets[wanted.number - 1];
    if (!takesTouches(*widget.node)) return areaOf(widget).center();
    if (const auto place = placeToTouch(*widget.node, areaOf(widget))) return place;
    throw Covered(wanted.name);
}

// "@4615" is the text of this number, in the player's language.
std::string textMeant(const std::string& word) {
    double number = 0;
    return word.starts_with('@') && readNumber(word.substr(1), number) ? G::cnt->getLockit(int(number))
                                                                       : withSpaces(word);
}

// One that shows just this text comes before one that only holds it.
std::optional<Point> placeOfText(Playground&, const Wanted& wanted) {
    constexpr std::string_view prefix = "text:";
    if (!wanted.name.starts_with(prefix)) return std::nullopt;
    const std::string text = textMeant(wanted.name.substr(prefix.size()));
    auto widgets = widgetsAtHand();
    std::erase_if(widgets, [&](const Ref<GUIContainer>& widget) { return !showsText(*widget, text); });
    // The key is false for an exact match, and false sorts before true. Being stable, the sort
    // keeps the order within both groups, on which the number depends. The cast counts on
    // showsText() having left only widgets with a text.
    std::ranges::stable_sort(widgets, {}, [&](const auto& widget) { return refCast<IText>(widget)->text() != text; });
    if (widgets.size() < wanted.number) return std::nullopt;
    return areaOf(*widgets[wanted.number - 1]).center();
}

// "window:X,Y" is in the units of the current window, and so the same thing on every screen.
std::optional<Point> placeInWindow(Playground&, const Wanted& wanted) {
    constexpr std::string_view prefix = "window:";
    Point place;
    if (!wanted.name.starts_with(prefix) || !readPoint(wanted.name.substr(prefix.size()), place)) return std::nullopt;
    const MobilePopupWindow& window = *G::popwMgr->currentPopup();
    // With the window at 100,50 and a scale of 2, "window:10,20" is the point 120,90.
    const double scale = window.getPopupScale();
    return Point{window.derivedX() + place.x * scale, window.derivedY() + place.y * scale};
}

std::optional<Point> placeOfObject(Playground& playground, const Wanted& wanted) {
    auto objects = objectsOnMap();
    std::erase_if(objects, [&](const Ref<WorldObject>& object) { return object->getId() != wanted.name; });
    if (objects.size() < wanted.number) return std::nullopt;
    // Asked only after the object was found, so that a name that is no object on the map still
    // gets to the other finders while a window is open.
    if (G::popwMgr->showsWindow())
        throw Error("\"" + wanted.name + "\" is covered by " + G::popwMgr->getCurrentPopupType() + ".");
    return bringIntoReach(playground, *objects[wanted.number - 1]);
}

Point placeOfFigure(Playground& playground, const lumencore::Node& figure, const Wanted& wanted,
                    const Ref<lumencore::Node>& sign = {}) {
    const Ref<const lumencore::Node> kept(&figure);  // it may leave in the frame that follows
    // The camera moves first, and the feet are measured after the frame that follows, or the point
    // would belong to the old view.
    G::camera->setCenterPosition(figure.x(), figure.y());
    playground.playFrame();
    const Point feet = TransformationUtil::worldToStage({double(figure.x()), double(figure.y())});
    // With the feet at 300,400 both squares reach from 260 to 340 across. The first goes from 340
    // to 420 down the stage, the second from 270 to 350.
    for (const double top : {feet.y - 60, feet.y - 130})  // of one behind a tree only the head shows
        if (const auto place = placeToTouch(figure, {feet.x - 40, top, 80, 80})) return *place;
    // The sign is tried last, in a taller strip above the feet: from 160 to 340 in the same
    // example. Only placeOfEnemy() passes one.
    if (sign)
        if (const auto place = placeToTouch(*sign, {feet.x - 40, feet.y - 240, 80, 180})) return *place;
    throw Covered(wanted.name);
}

std::optional<Point> placeOfSprite(Playground& playground, const Wanted& wanted) {
    if (!G::spriteMgr) return std::nullopt;
    std::size_t number = 0;
    for (const auto& entry : G::spriteMgr->sprites())
        if (const Ref<InteractiveSprite> sprite = entry.second;
            sprite->data["id"].text() == wanted.name && ++number == wanted.number)
            return placeOfFigure(playground, *sprite->node, wanted);
    return std::nullopt;
}

// Its buttons hop in after loading, and take no touches while a mode slides.
void waitForHudToStand(Playground& playground, const std::string& name) {
    if (!G::gui || G::popwMgr->showsWindow()) return;
    const Ref<MobileNormalMode> normal = G::gui->bottomPanel->normalMode;
    // Only names that may belong to the buttons are worth the wait: an element of the normal mode,
    // a text or a notification. For all others the search starts at once.
    if (!normal->hasElement(name) && !name.starts_with("text:") && !name.ends_with("_notification")) return;
    playground.playUntil([&] { return !normal->isAppearing() && !MobileMode::isAnyAnimating(); }, 3);
    playground.playFrame();
}

std::optional<Point> placeOfEnemy(Playground& playground, const Wanted& wanted) {
    if (!G::enemiesMgr) return std::nullopt;
    const auto enemies = G::enemiesMgr->getEnemiesByType(wanted.name);
    if (enemies.size() < wanted.number) return std::nullopt;
    const Enemy& enemy = *enemies[wanted.number - 1];
    if (!enemy.character) return std::nullopt;  // under clouds
    return placeOfFigure(playground, *enemy.getNode(), wanted, enemy.getIndicator()->node);
}

// On its foremost guard, or else on its middle.
std::optional<Point> placeOfLand(Playground& playground, const Wanted& wanted) {
    const Ref<SingleExpansion> land = G::mapBuilder ? G::mapBuilder->expansions->getExpansion(wanted.name) : nullptr;
    if (!land) return std::nullopt;
    // The loop returns in its first round, so only the first figure counts. A formation without
    // figures falls through to the middle, which is given without a test whether something covers
    // it.
    if (land->enemyFormation)
        for (const auto& guard : land->enemyFormation->figures()) return placeOfFigure(playground, *guard, wanted);
    const Point middle = land->area.middle();
    G::camera->setCenterPosition(middle.x, middle.y);
    playground.playFrame();
    return TransformationUtil::worldToStage(middle);
}

// By the id of the visitor.
std::optional<Point> placeOfMarker(Playground& playground, const Wanted& wanted) {
    if (!G::visitMgr) return std::nullopt;
    // Macros without a marker are passed over, so a visitor who has several is found by the first
    // that shows one.
    for (const Ref<VisitMacro>& macro : G::visitMgr->sortedMacros)
        if (macro->friendPartnerId == wanted.name && macro->actionMarker)
            return placeOfFigure(playground, *macro->actionMarker->container->node, wanted);
    return std::nullopt;
}

using PlaceFinder = std::optional<Point> (*)(Playground& playground, const Wanted& wanted);

// In this order.
constexpr PlaceFinder placeFinders[] = {
    [](Playground& playground, const Wanted& wanted) { return placeOnDisplayList(playground.stage(), wanted.name); },
    placeOfText,
    placeInWindow,
    placeOfWidget,
    placeOfObject,
    placeOfSprite,
    placeOfEnemy,
    placeOfLand,
    placeOfMarker,
};

}  // namespace

// Goes depth first and compares a child's own name before it looks inside. The first match ends
// the search, so of several with the same name only the first is found.
std::optional<Point> placeOnDisplayList(const platform::Container& container, const std::string& name) {
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        if (child->name == name) return child->localToStage(child->bounds().center());
        if (const auto inner = refCast<platform::Container>(child))
            if (const auto place = placeOnDisplayList(*inner, name)) return place;
    }
    return std::nullopt;
}

std::optional<Point> findPlace(Playground& playground, const std::string& name) {
    // Both waits come before the search, because a point measured on something that still moves
    // would be wrong by the time of the tap.
    waitForWindowToStand(playground);
    waitForHudToStand(playground, name);
    for (const PlaceFinder find : placeFinders)
        if (const auto place = find(playground, wantedBy(name))) return place;
    return std::nullopt;
}

std::vector<Ref<WorldObject>> objectsOnMap() {
    std::vector<Ref<WorldObject>> objects;
    // An object that covers several tiles is the collider of each of them. The set lets it into
    // the list once, at its first tile, and the list keeps the order of the tiles.
    std::set<const WorldObject*> known;
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (tile->collider && known.insert(tile->collider.get()).second) objects.push_back(tile->collider);
    return objects;
}

std::vector<std::string> namesOfFigures() {
    std::vector<std::string> names;
    std::map<std::string, int> counts;
    // Numbers in the form that wantedBy() reads: two sprites called "wolf" become "wolf:1" and
    // "wolf:2". The managers below are used without a check, so the village must be there, as
    // Monkey::act() ensures.
    const auto add = [&](const std::string& id) { names.push_back(id + ":" + std::to_string(++counts[id])); };
    for (const auto& entry : G::spriteMgr->sprites()) add(entry.second->data["id"].toText());
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies()) add(enemy->getId());
    for (const Ref<VisitMacro>& macro : G::visitMgr->sortedMacros) add(macro->friendPartnerId);
    for (const Ref<SingleExpansion>& land : G::mapBuilder->expansions->all())
        if (!land->isUnlocked()) add(land->id);
    return names;
}

std::optional<Point> placeOfFigureCalled(Playground& playground, const std::string& name) {
    // A covered figure counts as not found and ends the search, without asking the remaining
    // finders. tapFigure() then taps anywhere instead of failing.
    try {
        for (const PlaceFinder find : {placeOfSprite, placeOfEnemy, placeOfLand, placeOfMarker})
            if (const auto place = find(playground, wantedBy(name))) return place;
    } catch (const Covered&) {
    }
    return std::nullopt;
}

// On its picture where that can be touched, else on its ground. The tutorial leads the camera itself.
Point bringIntoReach(Playground& playground, WorldObject& object) {
    const Point ground = object.getTile()->transformedCenter;
    // During the tutorial the camera is moved only when the ground is off the screen. After the
    // move a frame has to pass before the place is measured.
    if (Tutorial::isCompleted() || !isOnScreen(TransformationUtil::worldToStage(ground))) {
        G::camera->setCenterPosition(ground.x, ground.y);
        playground.playFrame();
    }
    const Point place = TransformationUtil::worldToStage(ground);
    // At a zoom of 1 the reach is 150. The first area is a square of 75 around the ground, the
    // second is 300 wide and goes from 225 above the ground to 75 below it. The small one comes
    // first, so that the touch lands close to the object's own tile where it can.
    const double reach = 150 * G::camera->currentZoom();
    for (const Rectangle& area : {Rectangle{place.x - reach / 4, place.y - reach / 4, reach / 2, reach / 2},
                                  Rectangle{place.x - reach, place.y - 1.5 * reach, 2 * reach, 2 * reach}})
        if (const auto onPicture = placeToTouch(*object.node, area)) return *onPicture;
    // What is hidden behind something else is reached by its sign.
    if (const auto& sign = object.hudIndicator; sign && sign->visible()) {
        const Point tip = TransformationUtil::worldToStage(sign->getPosition());
        // The area stands on the tip of the sign: at a zoom of 1 it is 75 wide and reaches 75 up
        // from there.
        if (const auto onSign = placeToTouch(*sign->node, {tip.x - reach / 4, tip.y - reach / 2, reach / 2, reach / 2}))
            return *onSign;
    }
    // Unlike a figure, an object that cannot be touched anywhere does not throw: the caller gets
    // its ground, whatever lies above it.
    return place;
}

std::optional<Point> placeOnMap(std::string_view contentId) {
    // The camera stays where it is, and nothing is tested for being covered. An object on several
    // tiles is found by the first of them whose middle is on the screen.
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) {
            if (!tile->collider || tile->collider->getId() != contentId) continue;
            const Point place = TransformationUtil::worldToStage(tile->transformedCenter);
            if (isOnScreen(place)) return place;
        }
    return std::nullopt;
}

}  // namespace fern::sandbox
