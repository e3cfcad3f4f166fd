#include "sandbox/driver/Places.h"

#include "core/G.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

std::optional<Point> placeOnDisplayList(const platform::Container& container, const std::string& name) {
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        if (child->name == name) {
            const Rectangle bounds = child->bounds();
            return child->localToStage({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
        }
        if (const auto inner = refCast<platform::Container>(child))
            if (const auto place = placeOnDisplayList(*inner, name)) return place;
    }
    return std::nullopt;
}

using PlaceFinder = std::optional<Point> (*)(Playground& playground, const std::string& name);

// In this order.
constexpr PlaceFinder placeFinders[] = {
    [](Playground& playground, const std::string& name) { return placeOnDisplayList(playground.stage(), name); },
    [](Playground& playground, const std::string& name) { return placeOnMap(playground.stage(), name); },
};

}  // namespace

std::optional<Point> findPlace(Playground& playground, const std::string& name) {
    for (const PlaceFinder find : placeFinders)
        if (const auto place = find(playground, name)) return place;
    return std::nullopt;
}

std::optional<Point> placeOnMap(const platform::Stage& stage, std::string_view contentId) {
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) {
            if (!tile->collider || tile->collider->getId() != contentId) continue;
            const Point place = TransformationUtil::worldToStage(tile->transformedCenter);
            if (Rectangle{0, 0, double(stage.stageWidth()), double(stage.stageHeight())}.contains(place.x, place.y))
                return place;
        }
    return std::nullopt;
}

}  // namespace fern::sandbox
