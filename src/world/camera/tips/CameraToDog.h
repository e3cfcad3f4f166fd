#pragma once

#include "buildings/special/Doghouse.h"
#include "characters/dog/Dog.h"
#include "core/G.h"
#include "world/camera/Camera.h"
#include "world/camera/tips/CameraTip.h"

namespace fern {

// The way to the dog while it is out. It runs on, so no arrow is put on it.
class CameraToDog : public CameraTip {
public:
    explicit CameraToDog(const Ids& /*ignored*/ = {}) {}

    bool isFeasable() const override { return bool(Doghouse::dogOutside()); }
    void play() override {
        if (const Ref<Dog> dog = Doghouse::dogOutside()) G::camera->animateTo(dog->getPosition());
    }
};

}  // namespace fern
