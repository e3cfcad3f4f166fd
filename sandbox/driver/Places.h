#pragma once

#include <optional>
#include <string>

#include "platform/stage/Geometry.h"
#include "sandbox/driver/Playground.h"

// What a script can point at.
namespace fern::sandbox {

// Where something with this name can be touched now.
std::optional<Point> findPlace(Playground& playground, const std::string& name);

// Of the first object with this content id that is in the picture, on the ground where it stands.
std::optional<Point> placeOnMap(const platform::Stage& stage, std::string_view contentId);

}  // namespace fern::sandbox
