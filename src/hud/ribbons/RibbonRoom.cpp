#include "hud/ribbons/RibbonRoom.h"

#include "core/G.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/Stage.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

constexpr double rightPanel = 62, bottomPanel = 150;  // in units of the HUD

Rectangle inWorld(const Rectangle& onScreen) {
    const Point from = TransformationUtil::stageToWorld({onScreen.x, onScreen.y});
    const Point to = TransformationUtil::stageToWorld({onScreen.right(), onScreen.bottom()});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// The upper left corner of the box when it has moved into the area.
Point cornerWithin(const Rectangle& area, const Rectangle& box) {
    return {std::max(area.x, std::min(box.x, area.right() - box.width)),
            std::max(area.y, std::min(box.y, area.bottom() - box.height))};
}

}  // namespace

RibbonRoom::RibbonRoom(const Rectangle& thing, const Rectangle& workBar)
    : thing_(thing.united(workBar)), workBar_(workBar) {
    const double width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    const double left = G::uiScale->getQuestColumnWidth(), top = G::uiScale->getTopPanelHeight();
    const double scale = G::uiScale->bottomPanelScale;
    clear_ = inWorld({left, top, width - left - rightPanel * scale, height - top - bottomPanel * scale});

    const Rectangle screen = inWorld({0, 0, width, height});
    const Point edge = cornerWithin({screen.x - thing_.width, screen.y - thing_.height, screen.width + 2 * thing_.width,
                                     screen.height + 2 * thing_.height},
                                    thing_);
    clear_.x += thing_.x - edge.x;
    clear_.y += thing_.y - edge.y;
}

Point RibbonRoom::wayOver(const Rectangle& box) {
    const Point place = cornerWithin(clear_, box);
    thing_ = thing_.united({place.x, place.y, box.width, box.height});
    return {place.x - box.x, place.y - box.y};
}

Point RibbonRoom::wayBeside(const Rectangle& box) const {
    std::optional<Point> place = placeBeside(thing_, box);
    if (!place) place = placeBeside(workBar_, box);
    if (!place) place = cornerWithin(clear_, box);
    return {place->x - box.x, place->y - box.y};
}

// The nearest.
std::optional<Point> RibbonRoom::placeBeside(const Rectangle& shown, const Rectangle& box) const {
    const Point home = cornerWithin(clear_, box);
    if (!shown.intersects({home.x, home.y, box.width, box.height})) return home;
    std::optional<Point> nearest;
    for (const Point place : {Point{home.x, shown.bottom()}, Point{home.x, shown.y - box.height},
                              Point{shown.right(), home.y}, Point{shown.x - box.width, home.y}}) {
        if (cornerWithin(clear_, {place.x, place.y, box.width, box.height}) != place) continue;
        if (!nearest || distance(home, place) < distance(home, *nearest)) nearest = place;
    }
    return nearest;
}

}  // namespace fern
