#pragma once

#include "lumencore/clips/ClipData.h"
#include "lumencore/material/Material.h"

namespace fern::lumencore {

// Plays an animation of a clip, one frame each time it is drawn. Hidden or off the screen it stands still.
//
// Repeats: -1 plays for ever, 0 stands still, more play that many loops. A loop ends when frame 0 comes again; so what
// is drawn first is the frame after the start frame.
//
// Events: "animation_fixed" after every play call, "label_reached" with the label, "loop_finished",
// "animation_finished", and "clip_data_loaded" once the clip's file has arrived.
class Clip : public Renderable {
public:
    static constexpr EventType ANIMATION_FIXED = "animation_fixed";
    static constexpr EventType LABEL_REACHED = "label_reached";
    static constexpr EventType LOOP_FINISHED = "loop_finished";
    static constexpr EventType ANIMATION_FINISHED = "animation_finished";
    static constexpr EventType CLIP_DATA_LOADED = "clip_data_loaded";

    Clip(const Ref<ClipData>& clipData, const Ref<Material>& material);

    const Ref<ClipData>& clipData() const { return clipData_; }
    Ref<Material> material;

    // After the last loop the clip shows its last frame, or frame 0 when it rewinds. An animation that the clip lacks
    // throws, and the clip goes on as before.
    void playAnimation(const std::string& animation, int startFrame = 0, int repeats = -1, bool rewindAtEnd = false);
    void playAnimationBackwards(const std::string& animation, int startFrame = 0, int repeats = -1,
                                bool rewindAtEnd = false);

    // At once when that has happened already.
    void callAfterLoad(const Listener& callback);
    void callAfterAnimationFixed(const Listener& callback);

    int totalFrames() const { return animation_ ? animation_->totalFrames() : 0; }
    int currentFrame() const { return currentFrame_; }
    int duration() const;  // how often the clip is drawn in one loop

    // The attachment points of the current frame.
    int numMetaNodes() const { return animation_ ? int(animation_->metaNodes().size()) : 0; }
    const MetaNode& getMetaNode(int index) const;

    double width() const { return clipData_->bounds().width(); }
    double height() const { return clipData_->bounds().height(); }
    const Bounds& getBounds() override { return clipData_->bounds(); }
    Hitmask* getHitmask() override { return animation_ ? &animation_->hitmask() : nullptr; }

    // --- For the renderer

    // Goes on. Called before the clip is drawn; listeners may take the clip off its node meanwhile.
    virtual void tick();
    // Null before the first play call.
    const ClipAnimationData* animationData() const { return animation_.get(); }
    // The frame that many frames away from the current one, around the ends. Only for animations with frames.
    const ClipAnimationData::Frame& frameAt(int offset) const;

protected:
    void play(const std::string& animation, double step, int startFrame, int repeats, bool rewindAtEnd);
    void advance();
    bool isStanding() const { return repeats_ == 0; }

    double step_ = 1;  // frames each time it is drawn; negative ones play backwards
    int plays_ = 0;    // changes when a listener starts another animation

private:
    void onClipDataLoaded();

    Ref<ClipData> clipData_;
    std::string animationName_;
    Ref<ClipAnimationData> animation_;
    int currentFrame_ = 0;
    int repeats_ = 0;
    bool rewindAtEnd_ = false;
};

}  // namespace fern::lumencore
