/*
 * Finds free spots for boxes around a thing on the map, in world units. The constructor turns the
 * screen area between the panels into a world rectangle and shifts it when the thing is off
 * screen. wayOver() clamps a box into that area and records it as shown; wayBeside() then looks
 * for a spot that overlaps nothing recorded so far. So boxes over the thing have to be placed
 * before those beside it.
 */
#include "hud/ribbons/RibbonRoom.h"

#include "core/G.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/Stage.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

constexpr double bottomPanel = 150;  // in units of the HUD

Rectangle inWorld(const Rectangle& onScreen) {
    const Point from = TransformationUtil::stageToWorld({onScreen.x, onScreen.y});
    const Point to = TransformationUtil::stageToWorld({onScreen.right(), onScreen.bottom()});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// The upper left corner of the box when it has moved into the area.
Point cornerWithin(const Rectangle& area, const Rectangle& box) {
    // The lower limit is applied last, so a box larger than the area lines up with its left or
    // upper edge and sticks out on the other side.
    return {std::max(area.x, std::min(box.x, area.right() - box.width)),
            std::max(area.y, std::min(box.y, area.bottom() - box.height))};
}

}  // namespace

RibbonRoom::RibbonRoom(const Rectangle& thing, const Rectangle& workBar) : shown_{thing} {
    if (!workBar.isEmpty()) shown_.push_back(workBar);
    const double width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    const double left = G::uiScale->getQuestColumnWidth(), top = G::uiScale->getTopPanelHeight();
    const double right = width - G::uiScale->getSideMenuWidth();
    const double bottom = height - bottomPanel * G::uiScale->bottomPanelScale;
    clear_ = inWorld({left, top, right - left, bottom - top});

    // The screen is widened by the size of the thing and its bar on each side, so the corner is
    // clamped only once they are wholly outside. With a screen from 0 to 1000 and a width of 100,
    // x = -250 is clamped to -100 and the clear area moves by -150.
    const Rectangle screen = inWorld({0, 0, width, height}), all = thing.united(workBar);
    const Point edge = cornerWithin(
        {screen.x - all.width, screen.y - all.height, screen.width + 2 * all.width, screen.height + 2 * all.height},
        all);
    clear_.x += all.x - edge.x;
    clear_.y += all.y - edge.y;
}

Point RibbonRoom::wayOver(const Rectangle& box) {
    const Point place = cornerWithin(clear_, box);
    shown_.push_back({place.x, place.y, box.width, box.height});
    return {place.x - box.x, place.y - box.y};
}

Point RibbonRoom::wayBeside(const Rectangle& box) const {
    std::optional<Point> place = placeBeside(shown_, box);
    // The first entry is the thing itself, which the constructor puts in, so there is at least one
    // to skip. Now the box may cover it.
    if (!place) place = placeBeside(std::span(shown_).subspan(1), box);
    if (!place) place = cornerWithin(clear_, box);
    return {place->x - box.x, place->y - box.y};
}

// The nearest.
std::optional<Point> RibbonRoom::placeBeside(std::span<const Rectangle> shown, const Rectangle& box) const {
    const Point home = cornerWithin(clear_, box);
    std::optional<Point> nearest;
    const auto consider = [&](Point place) {
        const Rectangle there{place.x, place.y, box.width, box.height};
        // On a tie the earlier candidate stays.
        if (nearest && distance(home, place) >= distance(home, *nearest)) return;
        // A place that clamping would move sticks out of the clear area.
        if (cornerWithin(clear_, there) != place) return;
        if (std::ranges::none_of(shown, [&](const Rectangle& part) { return part.intersects(there); })) nearest = place;
    };
    consider(home);
    // Each candidate keeps one coordinate of home and moves the other until the box touches an
    // edge of the part.
    for (const Rectangle& part : shown)
        for (const Point place : {Point{home.x, part.bottom()}, Point{home.x, part.y - box.height},
                                  Point{part.right(), home.y}, Point{part.x - box.width, home.y}})
            consider(place);
    return nearest;
}

}  // namespace fern
