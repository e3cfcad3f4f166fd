#pragma once

#include "characters/dog/Dog.h"

namespace fern {

// Placeholder: the doghouse.
class Doghouse : public Object {
public:
    Ref<Dog> dog;
};

}  // namespace fern
