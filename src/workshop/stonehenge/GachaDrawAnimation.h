#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class ClipWidget;
class GachaDrawImage;

// The reel: pictures of rewards take turns and bob above the altar, until it slows down and stops on the one drawn.
class GachaDrawAnimation : public GUIContainer {
public:
    explicit GachaDrawAnimation(const std::vector<std::string>& pictures);  // one at least
    ~GachaDrawAnimation() override;

    Signal<> imageChanged;
    Signal<> drawCompleted;

    void startAnimation();
    void stopAnimation();  // as soon as the reward is known
    void rewardDrawn(const Value& reward, int menhirCount);
    void collectReward();  // only the picture and its amount fly

    void dispose() override;
    const Property* property(std::string_view name) const override;

private:
    void addPicture(const Ref<GachaDrawImage>& picture);
    void step();
    void changeImage();
    void reveal();

    double imageChangeInterval() const { return imageChangeInterval_; }
    void setImageChangeInterval(double milliseconds) { imageChangeInterval_ = milliseconds; }
    double sinusDivider() const { return sinusDivider_; }
    void setSinusDivider(double divider) { sinusDivider_ = divider; }

    const Ref<ClipWidget> glow_, beams_;
    const Ref<GUIContainer> pictures_;
    std::vector<Ref<GachaDrawImage>> images_;
    std::size_t currImg_ = 0;
    std::optional<std::size_t> rewardIndex_;
    std::int64_t lastImgChange_ = 0;
    double sinusArg_;
    double sinusDivider_ = 1;
    double imageChangeInterval_ = 70;
    bool animStopped_ = false;
    bool changeImages_ = true;
    bool showReward_ = false;
};

}  // namespace fern
