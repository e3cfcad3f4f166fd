/*
 * Steps a clip through the frames of its animation and reports labels, loops and the end. Both
 * directions start in `play`, and `advance` then moves by one frame. While the file is still
 * loading, `play` gets a placeholder animation; `onClipDataLoaded` plays again under the same
 * name, with the frame and repeats of that moment, to fetch the real one.
 */
#include "lumencore/clips/Clip.h"

#include <algorithm>
#include <cmath>

namespace fern::lumencore {

namespace {

// Brings a frame into 0 to `totalFrames` - 1, which must not be 0. Of 10 frames, 12 becomes 2; -1
// leaves the rest -1 and becomes 9.
int wrapped(int frame, int totalFrames) {
    if (frame >= 0 && frame < totalFrames) return frame;  // as a rule, and quicker than dividing
    const int rest = frame % totalFrames;
    return rest < 0 ? rest + totalFrames : rest;
}

}  // namespace

Clip::Clip(const Ref<ClipData>& clipData, const Ref<Material>& material)
    : Renderable(Kind::clip), material(material), clipData_(clipData) {
    if (!clipData_->isLoaded()) clipData_->addSingleTimeListener(ClipData::LOADED, bind(this, &Clip::onClipDataLoaded));
}

void Clip::playAnimation(const std::string& animation, int startFrame, int repeats, bool rewindAtEnd) {
    play(animation, 1, startFrame, repeats, rewindAtEnd);
}

void Clip::playAnimationBackwards(const std::string& animation, int startFrame, int repeats, bool rewindAtEnd) {
    play(animation, -1, startFrame, repeats, rewindAtEnd);
}

void Clip::play(const std::string& animation, double step, int startFrame, int repeats, bool rewindAtEnd) {
    // Has to come first: it throws for an unknown name, and nothing of the running animation has
    // been changed by then.
    animation_ = clipData_->getAnimationData(animation);
    animationName_ = animation;
    step_ = step;
    currentFrame_ = startFrame;
    repeats_ = repeats;
    rewindAtEnd_ = rewindAtEnd;
    ++plays_;
    dispatch(ANIMATION_FIXED);
}

void Clip::onClipDataLoaded() {
    // A wrong name must not keep the other clips of this file from their data.
    if (animation_) guarded([&] { play(animationName_, step_, currentFrame_, repeats_, rewindAtEnd_); });
    dispatch(CLIP_DATA_LOADED);
}

void Clip::callAfterLoad(const Listener& callback) {
    if (clipData_->isLoaded()) return callback({});
    addSingleTimeListener(CLIP_DATA_LOADED, callback);
}

void Clip::callAfterAnimationFixed(const Listener& callback) {
    if (animation_ && clipData_->isLoaded()) return callback({});
    addSingleTimeListener(ANIMATION_FIXED, callback);
}

// Ten frames at step 0.5 take 20 draws. Step 0 is caught before the division.
int Clip::duration() const {
    const double speed = std::abs(step_);
    return speed == 0 || speed == 1 ? totalFrames() : int(totalFrames() / speed);
}

const MetaNode& Clip::getMetaNode(int index) const {
    if (index < 0 || index >= numMetaNodes()) throw Error("The clip has no such attachment point.");
    return animation_->metaNodes()[std::size_t(index)].at(currentFrame_);
}

const ClipAnimationData::Frame& Clip::frameAt(int offset) const {
    // The start frame is not checked in `play`, so it may lie outside: 50 of 10 frames counts as
    // 9, and offset 1 then gives frame 0.
    const int current = std::clamp(currentFrame_, 0, totalFrames() - 1);
    return animation_->frame(wrapped(current + offset, totalFrames()));
}

void Clip::tick() { advance(); }

void Clip::advance() {
    if (repeats_ == 0 || totalFrames() == 0) return;

    currentFrame_ = wrapped(currentFrame_ + (step_ < 0 ? -1 : 1), totalFrames());
    const bool isLoopOver = currentFrame_ == 0;
    // The countdown is reached only at the end of a loop and with positive repeats, so -1 stays
    // -1. With 3 frames, start 0 and one repeat, the frames are 1, 2, 0; the clip then goes back
    // to 2 unless it rewinds.
    const bool isOver = isLoopOver && repeats_ > 0 && --repeats_ == 0;
    const std::string* label = animation_->label(currentFrame_);
    if (isOver && !rewindAtEnd_) currentFrame_ = totalFrames() - 1;

    const Ref<Clip> self = this;
    const Ref<ClipAnimationData> animation = animation_;  // owns the label
    // When a listener starts another animation, `plays_` differs and the remaining events of the
    // old one are dropped.
    const int plays = plays_;
    if (label) dispatch(LABEL_REACHED, std::string_view(*label));
    if (isLoopOver && plays == plays_) dispatch(LOOP_FINISHED);
    if (isOver && plays == plays_) dispatch(ANIMATION_FINISHED);
}

}  // namespace fern::lumencore
