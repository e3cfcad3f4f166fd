#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

// A ring of dots that turns, in place of something that has not arrived yet.
class Throbber : public platform::Sprite {
public:
    Throbber();

    void play();
    void stop();

private:
    void turn();
};

}  // namespace fern
