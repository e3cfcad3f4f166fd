#pragma once

#include "platform/stage/Sprite.h"

namespace fern::platform {

// A clip with numbered frames, from 1, which plays by itself and starts over at its end. Each frame lists what it shows
// from the bottom up; children added otherwise lie above that and stay.
class TimelineClip : public Sprite {
public:
    struct Frame {
        std::string label;  // holds until the next one
        std::vector<Ref<DisplayObject>> shown;
    };
    explicit TimelineClip(std::vector<Frame> frames);

    int currentFrame() const { return current_; }
    int totalFrames() const { return int(frames_.size()); }
    const std::string& currentLabel() const;
    const std::vector<Frame>& frames() const { return frames_; }
    // What some frame shows under that name, now or not; empty for none.
    Ref<DisplayObject> memberNamed(std::string_view name) const;

    void play();
    void stop();
    // Numbers beyond the ends mean the ends. An unknown label changes nothing but playing and stopping.
    void gotoAndPlay(int frame);
    void gotoAndStop(int frame);
    void gotoAndPlay(std::string_view label) { gotoAndPlay(frameOf(label)); }
    void gotoAndStop(std::string_view label) { gotoAndStop(frameOf(label)); }

protected:
    void created() override;

private:
    int frameOf(std::string_view label) const;
    void show(int frame);
    void advance();

    std::vector<Frame> frames_;
    int current_ = 0;
};

}  // namespace fern::platform
