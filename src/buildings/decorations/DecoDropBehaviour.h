#pragma once

#include "buildings/decorations/DecoBehaviour.h"

namespace fern {

// Work that the hero can do as often as there is energy. The server drops its reward.
class DecoDropBehaviour : public DecoBehaviour {
public:
    explicit DecoDropBehaviour(Decoration& owner) : DecoBehaviour(owner) { offerWork(3); }

    void performAction(const Value& boostData) override;
    void setIndicator() override;
    bool isPlayersActionAvailable() const override { return true; }
};

}  // namespace fern
