#pragma once

#include "workshop/harbour/BaseCrate.h"

namespace fern {

// A crate of the player's own ship, which friends can be asked to fill.
class PlayerCrate : public BaseCrate {
public:
    PlayerCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate, const Ref<GUIContainer>& details);
    ~PlayerCrate() override;

    void show() override;
    void hide() override;
    void dispose() override;

private:
    void loadOnShip() override;
    void update() override;
    void noteFirstSight();
    void askFriends();
    void onLoadedByFriend(int index);

    Ref<GUIButton> askButton_;
    Ref<GUIImage> askTick_;
    std::int64_t showTimestamp_ = 0;  // when it was first seen during this stay of the ship
};

}  // namespace fern
