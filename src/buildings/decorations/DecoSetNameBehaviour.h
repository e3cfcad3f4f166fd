#pragma once

#include "buildings/decorations/DecoBehaviour.h"

namespace fern {

// A sign on which the player names the village.
class DecoSetNameBehaviour : public DecoBehaviour {
public:
    using DecoBehaviour::DecoBehaviour;

    void performAction(const Value& boostData) override;
};

}  // namespace fern
