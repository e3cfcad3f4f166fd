#pragma once

#include "lumencore/material/Material.h"
#include "platform/stage/Geometry.h"
#include "world/EditModeTimeSwitcher.h"
#include "world/TileCoords.h"

namespace fern {

// Placeholder: everything that things on the map have in common.
class WorldObject : public Object {
public:
    inline static Ref<lumencore::Material> foggyMaterial;  // of things under the fog
    inline static const Ref<EditModeTimeSwitcher> editModeSwitcher = make<EditModeTimeSwitcher>();

    TileCoords anchor;

    Point getCurrentPosition() const { return {}; }
};

}  // namespace fern
