#pragma once

#include "lumencore/clips/Clip.h"

namespace fern::lumencore {

// A clip that may play at any speed. In between two frames the renderer blends them.
class VariableSpeedClip : public Clip {
public:
    using Clip::Clip;

    void playAnimationWithStep(double step, const std::string& animation, int startFrame = 0, int repeats = -1,
                               bool rewindAtEnd = false);

    void tick() override;
    int framesAdvanced() const { return framesAdvanced_; }  // by the last tick
    double fraction() const { return fraction_; }           // how far it is on the way to the next frame

private:
    double progress_ = 0;
    int framesAdvanced_ = 0;
    double fraction_ = 0;
};

}  // namespace fern::lumencore
