#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the dog and its mounds.
class Dog : public Object {
public:
    void digAnotherMound() {}
    void goHome() {}
};

}  // namespace fern
