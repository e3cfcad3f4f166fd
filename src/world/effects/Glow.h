#pragma once

#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/run/Tween.h"

namespace fern {

// The pulse of the lights below an object. It works on the opacity of the node that holds them.
class Glow : public Object {
public:
    // After so many pulses it fades, and then says so. With -1 it goes on until it is stopped.
    Glow(const Ref<lumencore::Node>& holder, int count, const Callback<>& faded);

    std::vector<Ref<lumencore::Node>> lights;

    void stop();

private:
    void animate();

    const Ref<lumencore::Node> holder_;
    const Callback<> faded_;
    Ref<platform::Timeline> pulse_;
    int pulsesLeft_;
};

}  // namespace fern
