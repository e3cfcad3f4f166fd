#pragma once

#include "characters/land/ExpansionFightComponent.h"
#include "world/IInteractable.h"

namespace fern {

// Placeholder: the enemies that guard a piece of land.
class EnemiesFormation : public Object, public IInteractable {
public:
    Ref<ExpansionFightComponent> fightComponent;
};

}  // namespace fern
