#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class Packet;

// The page of a potion that the player cannot brew yet: what opens it, and the price of not waiting for that.
class LockedRecipeSlot : public GridSlot {
public:
    LockedRecipeSlot(Value recipe, double width);
    ~LockedRecipeSlot() override;

    void destroySlot() override;

private:
    void setupGraphics() override;
    void unlock();

    const Value recipe_;
    const double width_;
    const Value lock_;
    Ref<Packet> price_;  // none when the lock is not for sale
    Ref<GUIButton> unlockButton_;
};

}  // namespace fern
