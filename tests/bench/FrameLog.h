#pragma once

#include <string>
#include <vector>

#include "sandbox/driver/Playground.h"

namespace fern::bench {

// What every frame costs the game's thread, for as long as this lives. What a script does between two frames, such as
// building a window, counts for the second. The GPU draws nothing meanwhile.
class FrameLog {
public:
    struct Frame {
        double seconds;  // of the processor, so that waiting and other programs do not count
        int allocations;
        int drawCalls;
        bool changesText;
        bool beginsSomething;  // an object is made: a drop, a sound, a tween, a request
        std::string window;    // the current one, or else the last
    };

    explicit FrameLog(sandbox::Playground& playground);
    ~FrameLog() { playground_.afterFrame = nullptr; }

    const std::vector<Frame>& frames() const { return frames_; }
    template<class T>
    const Frame& withMost(T Frame::*cost) const {
        return *std::ranges::max_element(frames_, {}, cost);
    }

private:
    void beginFrame();
    void endFrame();

    sandbox::Playground& playground_;
    std::vector<Frame> frames_;
    std::string window_;
    std::string texts_;
    double beginning_ = 0;
};

}  // namespace fern::bench
