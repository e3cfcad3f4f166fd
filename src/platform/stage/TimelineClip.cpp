/*
 * Shows one list of children per frame and steps on at each enterFrame while it plays. Every
 * change of frame goes through show, which keeps current_ and the children in step. The frames
 * hold references to their members, so those not on show stay alive.
 */
#include "platform/stage/TimelineClip.h"

#include <algorithm>

namespace fern::platform {

TimelineClip::TimelineClip(std::vector<Frame> frames) : frames_(std::move(frames)) {
    // One blank frame at least, as show and advance cannot do without any.
    if (frames_.empty()) frames_.emplace_back();
}

void TimelineClip::created() {
    show(1);
    play();
}

const std::string& TimelineClip::currentLabel() const {
    int frame = current_;
    while (frame > 1 && frames_[std::size_t(frame - 1)].label.empty()) --frame;
    return frames_[std::size_t(frame - 1)].label;
}

int TimelineClip::frameOf(std::string_view label) const {
    const auto found = std::ranges::find(frames_, label, &Frame::label);
    return found == frames_.end() ? current_ : int(found - frames_.begin()) + 1;
}

Ref<DisplayObject> TimelineClip::memberNamed(std::string_view name) const {
    for (const Frame& frame : frames_)
        for (const auto& member : frame.shown)
            if (member->name == name) return member;
    return nullptr;
}

void TimelineClip::play() {
    if (totalFrames() > 1) addEventListener("enterFrame", bind(this, &TimelineClip::advance));
}
void TimelineClip::stop() { removeEventListener("enterFrame", bind(this, &TimelineClip::advance)); }

void TimelineClip::gotoAndPlay(int frame) {
    show(frame);
    play();
}
void TimelineClip::gotoAndStop(int frame) {
    show(frame);
    stop();
}

// With 3 frames, 1 leads to 2 and 3 leads back to 1.
void TimelineClip::advance() { show(current_ % totalFrames() + 1); }

void TimelineClip::show(int frame) {
    frame = std::clamp(frame, 1, totalFrames());
    if (frame == current_) return;

    const auto& next = frames_[std::size_t(frame - 1)].shown;
    if (current_ > 0)
        for (const auto& member : frames_[std::size_t(current_ - 1)].shown)
            if (std::ranges::find(next, member) == next.end()) removeChild(member.get());
    current_ = frame;
    for (std::size_t i = 0; i < next.size(); ++i)
        if (childAt(int(i)) != next[i]) addChildAt(next[i], int(i));
}

}  // namespace fern::platform
