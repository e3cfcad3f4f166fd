#pragma once

#include "platform/stage/Sprite.h"

namespace fern::platform {

// A clip with numbered frames, from 1. Each frame lists what it shows; members keep their names over all frames.
class TimelineClip : public Sprite {
public:
    struct Frame {
        std::string label;
        std::vector<Ref<DisplayObject>> shown;
    };
    explicit TimelineClip(std::vector<Frame> frames);

    int currentFrame() const { return current_; }
    int totalFrames() const { return int(frames_.size()); }
    const std::string& currentLabel() const;
    const std::vector<Frame>& frames() const { return frames_; }
    void play() { playing_ = true; }
    void stop() { playing_ = false; }
    void gotoAndPlay(int frame);
    void gotoAndStop(int frame);
    void gotoAndPlay(std::string_view label);
    void gotoAndStop(std::string_view label);

protected:
    void created() override;

private:
    void show(int frame);
    void advance();

    std::vector<Frame> frames_;
    int current_ = 0;
    bool playing_ = true;
};

}  // namespace fern::platform
