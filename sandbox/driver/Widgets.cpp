/*
 * Finds the widgets a player could see or touch at the moment. The scene knows only nodes, so
 * widgetsBelow() first maps the nodes of all live widgets and then walks the visible part of the
 * tree to pick them out in its order. While a window is shown, widgetsAtHand() starts the walk at
 * that window instead of the root. placeToTouch() then asks the renderer itself which node lies
 * under a point, so a covered widget gives no place there.
 */
#include "sandbox/driver/Widgets.h"

#include "core/G.h"
#include "gui/widgets/IText.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/Device.h"

namespace fern::sandbox {

namespace {

using lumencore::Node;
using WidgetsByNode = std::unordered_map<const Node*, Ref<GUIContainer>>;

void collect(const Node& node, const WidgetsByNode& widgets, std::vector<Ref<GUIContainer>>& found) {
    // A hidden node ends its whole branch: what is below it is not found, even if visible in
    // itself.
    if (!node.isVisible() || node.alpha() <= 0) return;
    if (const auto widget = widgets.find(&node); widget != widgets.end()) found.push_back(widget->second);
    for (int i = 0; i < node.numChildren(); ++i) collect(*node.getChild(i), widgets, found);
}

std::vector<Ref<GUIContainer>> widgetsBelow(const Node& root) {
    WidgetsByNode widgets;
    for (const Ref<GUIContainer>& widget : GUIContainer::all())
        if (!widget->isDisposed()) widgets.emplace(widget->node.get(), widget);
    std::vector<Ref<GUIContainer>> found;
    collect(root, widgets, found);

    // The centre decides: a widget 100 wide at x = -60 has its centre at -10 and is dropped,
    // though a part of it still shows.
    std::erase_if(found, [](const Ref<GUIContainer>& widget) { return !isOnScreen(areaOf(*widget).center()); });
    return found;
}

bool meets(const Node& wanted, Point place) {
    // Climbs from the hit node to the root, so a hit on something inside the wanted node counts as
    // well, and one on a node that covers it from elsewhere does not.
    for (const Node* node = G::device->rootNode->getHitNode(place.x, place.y); node; node = node->parent())
        if (node == &wanted) return true;
    return false;
}

}  // namespace

std::vector<Ref<GUIContainer>> visibleWidgets() {
    if (!G::device) return {};
    return widgetsBelow(*G::device->rootNode);
}

std::vector<Ref<GUIContainer>> widgetsAtHand() {
    if (!G::popwMgr || !G::popwMgr->showsWindow()) return visibleWidgets();
    return widgetsBelow(*G::popwMgr->currentPopup()->node);
}

bool showsText(const GUIContainer& widget, std::string_view text) {
    const auto* field = dynamic_cast<const IText*>(&widget);
    // Any part of the text will do, with upper and lower case told apart. An empty text is found
    // in every text widget, but in no other.
    return field && field->text().find(text) != std::string::npos;
}

Rectangle areaOf(const GUIContainer& widget) {
    const double x = widget.derivedX(), y = widget.derivedY();
    // A text is as large as its words, not as its limits, so that its centre lies on letters.
    // Other widgets without bounds shrink to a point.
    if (const auto* text = dynamic_cast<const IText*>(&widget))
        return {x, y, text->getTextWidth() * widget.derivedScaleX(), text->getTextHeight() * widget.derivedScaleY()};
    return widget.getBounds().value_or(Rectangle{x, y, 0, 0});
}

bool isOnScreen(Point place) {
    return place.x >= 0 && place.y >= 0 && place.x < G::stage->stageWidth() && place.y < G::stage->stageHeight();
}

std::optional<Point> placeToTouch(const Node& node, const Rectangle& area) {
    constexpr double shares[] = {0.5, 0.4, 0.6, 0.3, 0.7, 0.2, 0.8, 0.1, 0.9};
    // From the middle outwards, 81 places at most. For the area {100, 40, 50, 20} it tries (125,
    // 50), then (125, 48) and (125, 52), and moves sideways only after all nine heights.
    for (const double across : shares)
        for (const double down : shares) {
            const Point place{std::floor(area.x + area.width * across), std::floor(area.y + area.height * down)};
            if (isOnScreen(place) && meets(node, place)) return place;
        }
    return std::nullopt;
}

// One node above that takes no touches is enough to shut off everything below it.
bool takesTouches(const Node& node) { return node.touchEnabled && (!node.parent() || takesTouches(*node.parent())); }

void waitForWindowToStand(Playground& playground) {
    // Asks for the current window anew each time, as it can change or close during the wait.
    // Without a window there is nothing to wait for.
    const auto stands = [] {
        if (!G::popwMgr || !G::popwMgr->showsWindow()) return true;
        return !G::popwMgr->currentPopup()->isResting() && !G::popwMgr->currentPopup()->isRemoved();
    };
    playground.playUntil(stands, 3);
}

}  // namespace fern::sandbox
