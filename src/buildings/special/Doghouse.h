#pragma once

#include "buildings/PlainBehaviour.h"
#include "characters/dog/Dog.h"

namespace fern {

// Placeholder: the doghouse.
class Doghouse : public PlainBehaviour {
public:
    Ref<Dog> dog;
};

}  // namespace fern
