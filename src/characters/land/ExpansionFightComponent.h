#pragma once

#include "core/machine/MultistepComponent.h"

namespace fern {

// Placeholder: the fight against a formation.
class ExpansionFightComponent : public Object {
public:
    const Ref<MultistepComponent> multistepComponent = make<MultistepComponent>(0, 1);  // the damage done
    Signal<double> timeUpdateSignal;     // seconds until a point of health comes back
    Signal<int, int> fightUpdateSignal;  // value and maximum of the running step; a maximum of -1 for none
};

}  // namespace fern
