#pragma once

#include "platform/base/Value.h"

namespace fern::packer {

// The village of a new player, from a map of characters. Gives the rows of the table "parameters": every tile with what
// stands on it, and how long ago its plants were planted. Throws an Error that names the tile where something is wrong.
Value readVillageMap(const Value& map, const Value& water, const Value& objectMasks);

}  // namespace fern::packer
