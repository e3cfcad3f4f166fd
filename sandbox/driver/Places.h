#pragma once

#include <optional>
#include <string>

#include "platform/stage/Container.h"
#include "sandbox/driver/Playground.h"

namespace fern {
class WorldObject;
}

// What a script can point at.
namespace fern::sandbox {

// The middle of what has this name above the scene, such as a web page's button.
std::optional<Point> placeOnDisplayList(const platform::Container& container, const std::string& name);

// Where "NAME", "NAME:N" or "text:TEXT" can be touched. A window that moves is waited for, and the camera goes to an
// object of the map. Throws for a widget that is covered.
std::optional<Point> findPlace(Playground& playground, const std::string& name);

std::vector<Ref<WorldObject>> objectsOnMap();  // column by column
Point bringIntoReach(Playground& playground, WorldObject& object);

// The names of all else on the map that takes a tap: sprites, enemies, land, and the markers of visitors.
std::vector<std::string> namesOfFigures();
std::optional<Point> placeOfFigureCalled(Playground& playground, const std::string& name);  // none when it is covered

// Of the first object with this content id that is in the picture, on the ground where it stands.
std::optional<Point> placeOnMap(std::string_view contentId);

}  // namespace fern::sandbox
