#pragma once

#include "world/sprites/SpritePopBehaviour.h"

namespace fern {

// A locked chest with a special offer inside. It takes a key, once.
class SpriteOfferChestBehaviour : public SpritePopBehaviour {
public:
    using SpritePopBehaviour::SpritePopBehaviour;

    void performAction() override;
    std::string getIndicatorClipName() const override { return "tooltip_magnifier"; }
    void open(const std::string& key, int amount);  // the player has agreed

private:
    bool isOpen_ = false;
};

}  // namespace fern
