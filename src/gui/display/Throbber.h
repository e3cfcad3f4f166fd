#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

// A ring of dots that turns, in place of something that has not arrived yet.
class Throbber : public platform::Sprite {
public:
    explicit Throbber(platform::Container* parent = nullptr);  // it turns while it is on the stage

    static void drawThrobber(platform::Graphics& graphics, double firstAlpha = 0.5);  // the dots fade from there

    void play();
    void stop();
    void destroy();

private:
    void turn();
};

}  // namespace fern
