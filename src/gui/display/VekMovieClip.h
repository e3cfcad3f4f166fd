#pragma once

#include "platform/stage/TimelineClip.h"

namespace fern {

// A holder that plays, stops and winds the clips in it together: its children, and the animated clips below them.
class VekMovieClip : public platform::TimelineClip {
public:
    explicit VekMovieClip(platform::Container* parent = nullptr);

    std::vector<Ref<platform::TimelineClip>> movieClips() const;
    int maxCurrentFrame() const;  // 0 without clips
    int maxTotalFrames() const;
    std::vector<std::string> labels() const;  // of all clips
    std::string firstLabel() const;           // that a child stands at
    // A child, or a part of a child, which is then shown whatever the frame.
    Ref<platform::DisplayObject> getChildByName(std::string_view partName);

    void playAll();
    void stopAll();
    void gotoAndStopAll(int frame);
    void gotoAndStopAll(std::string_view label);
    void gotoAndPlayAll(std::string_view label);  // those that have it
    bool isPlayingVek() const { return isPlaying_; }

    virtual void destroy();
    bool isDestroyed() const { return isDestroyed_; }

private:
    bool isPlaying_ = false;
    bool isDestroyed_ = false;
};

}  // namespace fern
