/*
 * Gathers the clips below this holder and passes one command to them all. movieClips() makes the
 * list afresh on each call, so clips that were added or taken away since are accounted for. The
 * holder's own playing flag records the last command given through it, not what single clips do.
 */
#include "gui/display/VekMovieClip.h"

#include <algorithm>

#include "gui/display/DisplayUtil.h"

namespace fern {

using platform::Container;
using platform::TimelineClip;

namespace {

using Clips = std::vector<Ref<TimelineClip>>;

Clips childClips(const Container& container) {
    Clips clips;
    for (int i = 0; i < container.childCount(); ++i)
        if (const auto clip = refCast<TimelineClip>(container.childAt(i))) clips.push_back(clip);
    return clips;
}

// Walks from the last child to the first and lists a clip before those inside it. A clip with a
// single frame is not listed but still searched; a child that is no clip is passed over with all
// it holds.
void collectAnimated(const Container& container, Clips& found) {
    for (int i = container.childCount(); i-- > 0;) {
        const auto clip = refCast<TimelineClip>(container.childAt(i));
        if (!clip) continue;
        if (clip->totalFrames() > 1) found.push_back(clip);
        collectAnimated(*clip, found);
    }
}

int largest(const Clips& clips, int (TimelineClip::*number)() const) {
    int most = 0;
    for (const auto& clip : clips) most = std::max(most, (*clip.*number)());
    return most;
}

}  // namespace

VekMovieClip::VekMovieClip(Container* parent) : TimelineClip({}) {
    if (parent) parent->addChild(this);
}

// A direct child is listed even with a single frame, and after its descendants. A child of one
// frame that holds a clip of ten gives the inner clip first, then the child.
Clips VekMovieClip::movieClips() const {
    Clips clips;
    for (int i = 0; i < childCount(); ++i) {
        if (const auto container = refCast<Container>(childAt(i))) collectAnimated(*container, clips);
        if (const auto clip = refCast<TimelineClip>(childAt(i))) clips.push_back(clip);
    }
    return clips;
}

int VekMovieClip::maxCurrentFrame() const { return largest(movieClips(), &TimelineClip::currentFrame); }
int VekMovieClip::maxTotalFrames() const { return largest(movieClips(), &TimelineClip::totalFrames); }

// A label that two clips share is listed twice.
std::vector<std::string> VekMovieClip::labels() const {
    std::vector<std::string> all;
    for (const auto& clip : movieClips())
        for (const Frame& frame : clip->frames())
            if (!frame.label.empty()) all.push_back(frame.label);
    return all;
}

std::string VekMovieClip::firstLabel() const {
    for (const auto& clip : childClips(*this))
        if (!clip->currentLabel().empty()) return clip->currentLabel();
    return {};
}

Ref<platform::DisplayObject> VekMovieClip::getChildByName(std::string_view partName) {
    if (auto own = childNamed(partName)) return own;
    // Only direct children are asked, in order; in each, a part already on display goes before one
    // that its timeline merely knows.
    for (const auto& clip : childClips(*this)) {
        if (auto shown = clip->childNamed(partName)) return shown;
        if (auto member = clip->memberNamed(partName)) {
            clip->addChild(member);
            return member;
        }
    }
    return nullptr;
}

void VekMovieClip::playAll() {
    for (const auto& clip : movieClips()) clip->play();
    isPlaying_ = true;
}

void VekMovieClip::stopAll() {
    for (const auto& clip : movieClips()) clip->stop();
    isPlaying_ = false;
}

void VekMovieClip::gotoAndStopAll(int frame) {
    for (const auto& clip : movieClips()) clip->gotoAndStop(frame);
    isPlaying_ = false;
}

void VekMovieClip::gotoAndStopAll(std::string_view label) {
    for (const auto& clip : movieClips()) clip->gotoAndStop(label);
    isPlaying_ = false;
}

void VekMovieClip::gotoAndPlayAll(std::string_view label) {
    // Clips without the label are left as they were, playing or not.
    for (const auto& clip : movieClips())
        if (std::ranges::count(clip->frames(), label, &Frame::label) > 0) clip->gotoAndPlay(label);
    isPlaying_ = true;
}

void VekMovieClip::destroy() {
    isDestroyed_ = true;
    stopAll();
    // The loop runs over a finished list of references, so removing clips neither shifts its
    // indices nor frees one too early.
    for (const auto& clip : movieClips()) clip->removeFromParent();
    DisplayUtil::wipe(*this);
}

}  // namespace fern
