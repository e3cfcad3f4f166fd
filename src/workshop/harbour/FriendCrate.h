#pragma once

#include "workshop/harbour/BaseCrate.h"

namespace fern {

// A crate of a friend's ship. A visitor can fill those that the friend has asked for, with their own goods.
class FriendCrate : public BaseCrate {
public:
    FriendCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate, const Ref<GUIContainer>& details);

private:
    bool canBeFilled() const override { return item_.asked; }
    void loadOnShip() override;
};

}  // namespace fern
