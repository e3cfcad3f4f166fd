/*
 * Gives decorations their own type; getBehaviour returns an empty reference, so test it.
 */
#pragma once

#include "buildings/DecoBehaviour.h"
#include "world/WorldObject.h"

namespace fern {

// Placeholder: decorations.
class Decoration : public WorldObject {
public:
    Ref<DecoBehaviour> getBehaviour() const { return {}; }
};

}  // namespace fern
