#pragma once

#include "shop/shortages/EnergySlot.h"

namespace fern {

// The card of the energy that waits in the stash. When there is none, it asks friends for some.
class AskEnergySlot : public EnergySlot {
public:
    explicit AskEnergySlot(Point size);
    ~AskEnergySlot() override;

    void refresh();

private:
    void use();
    void ask();

    const Value energyInfo_;
    Ref<GUITextField> countLabel_;
    Ref<GUIButton> useButton_, askButton_;
};

}  // namespace fern
