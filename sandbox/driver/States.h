#pragma once

#include <optional>
#include <string>

#include "platform/stage/Geometry.h"
#include "sandbox/driver/Playground.h"

// What a script can ask about and point at. New features add a line to the tables of `States.cpp`.
namespace fern::sandbox {

// Whether a state holds: "NAME" or "NAME:DETAIL". Throws for an unknown one.
bool holds(Playground& playground, const std::string& state);

// Where something with this name can be touched now.
std::optional<Point> findPlace(Playground& playground, const std::string& name);

// A figure for people, with its unit. Throws for an unknown one.
std::string describe(Playground& playground, const std::string& figure);

}  // namespace fern::sandbox
