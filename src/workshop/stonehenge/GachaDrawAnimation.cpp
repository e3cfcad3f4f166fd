/*
 * Runs a reel of pictures that ends on the drawn reward. startAnimation hooks step to the frame
 * signal; step bobs the pictures and calls changeImage when the interval has passed. rewardDrawn
 * and stopAnimation may come in either order, and the slowdown starts once both have happened.
 * When it ends, showReward_ makes the next change land on the reward, and reveal stops the changes
 * and dispatches drawCompleted.
 */
#include "workshop/stonehenge/GachaDrawAnimation.h"

#include <numbers>

#include "buildings/special/Stonehenge.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Property.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "workshop/stonehenge/ClipWidget.h"
#include "workshop/stonehenge/GachaDrawImage.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

using platform::Clock;
using platform::Ease;
using platform::Tween;

GachaDrawAnimation::GachaDrawAnimation(const std::vector<std::string>& pictures)
    : glow_(add(make<ClipWidget>("fx_glow_gacha"), {0, 0, 3})), beams_(add(make<ClipWidget>("fx_spinning_beams"))),
      pictures_(addGroup()), sinusArg_(-0.6 * std::numbers::pi) {
    setMouseEnabled(false);
    for (const std::string& picture : pictures) addPicture(make<GachaDrawImage>(picture));
}

GachaDrawAnimation::~GachaDrawAnimation() = default;

void GachaDrawAnimation::addPicture(const Ref<GachaDrawImage>& picture) {
    // Only the first picture starts visible; later ones, the reward's included, wait for
    // changeImage to show them.
    pictures_->add(picture)->setVisible(images_.empty());
    images_.push_back(picture);
}

void GachaDrawAnimation::startAnimation() {
    lastImgChange_ = Clock::now();
    G::enterFrame.add(bind(this, &GachaDrawAnimation::step));
}

void GachaDrawAnimation::step() {
    constexpr int framesOfABob = 49;
    // The arc spans 27 either way and repeats every 49 frames. As reveal raises the divider to 10,
    // it shrinks to 2.7.
    pictures_->setY(-27 * std::sin(sinusArg_) / sinusDivider_);
    sinusArg_ += 2 * std::numbers::pi / framesOfABob;
    if (changeImages_ && double(Clock::now() - lastImgChange_) > imageChangeInterval_) changeImage();
}

void GachaDrawAnimation::changeImage() {
    lastImgChange_ = Clock::now();
    images_[currImg_]->setVisible(false);
    // From rewardDrawn on, the reward's picture also takes its turn in the ordinary cycle, as the
    // modulus grows with images_.
    currImg_ = showReward_ ? *rewardIndex_ : (currImg_ + 1) % images_.size();
    images_[currImg_]->setVisible(true);
    // Returning here means that the final change dispatches drawCompleted and not imageChanged,
    // and plays no spin sound.
    if (showReward_) return reveal();
    imageChanged.dispatch();
    G::sndEffectMgr->playEffect("gacha_spin");
}

void GachaDrawAnimation::reveal() {
    // Only the changing stops; step stays on the frame signal and goes on bobbing the reward.
    changeImages_ = false;
    Tween::to(this, 2, {{"sinusDivider", 10}}, {.ease = Ease::cubicIn});
    glow_->play();
    images_[currImg_]->showTexts();
    drawCompleted.dispatch();
    beams_->play(false, 0.5);
    G::sndEffectMgr->playEffect("hero_joy");
}

void GachaDrawAnimation::rewardDrawn(const Value& reward, int menhirCount) {
    // The index that addPicture is about to fill: with six pictures in the reel the reward becomes
    // number 6.
    rewardIndex_ = images_.size();
    if (Stonehenge::isMenhir(reward)) {
        // Counts beyond the last menhir use the last entry of the map.
        const auto& menhir = MobileGachaPopup::menhirMap[std::min(menhirCount, Stonehenge::mostMenhirs - 1)];
        addPicture(make<GachaDrawImage>(menhir.img, reward["amount"].toInt()));
    } else {
        addPicture(make<GachaDrawImage>(RewardUtil::getRewardImageName(reward), reward["amount"].toInt(),
                                        RewardUtil::getRewardName(reward)));
    }
    if (animStopped_) stopAnimation();
}

void GachaDrawAnimation::stopAnimation() {
    animStopped_ = true;
    // Without a reward there is nothing to land on yet; animStopped_ makes rewardDrawn call this
    // method again.
    if (!rewardIndex_) return;
    const auto landOnReward = [this] {
        showReward_ = true;
        imageChangeInterval_ = 1100;
    };
    // The interval grows from 70 to 1000 milliseconds over two seconds, slowly at first. The
    // callback does not change the picture itself: it sets the flag, and the last ordinary picture
    // stays until 1100 milliseconds have passed since it appeared.
    Tween::to(this, 2, {{"imageChangeInterval", 1000}},
              {.ease = Ease::cubicIn, .onComplete = bind(this, landOnReward)});
}

void GachaDrawAnimation::collectReward() {
    images_[currImg_]->removeLabel();
    beams_->setVisible(false);
    glow_->setVisible(false);
}

void GachaDrawAnimation::dispose() {
    // The frame signal and the tweens both call into this object, so they are cut off before the
    // base class disposes of it.
    G::enterFrame.remove(bind(this, &GachaDrawAnimation::step));
    Tween::killOf(this);
    imageChanged.removeAll();
    drawCompleted.removeAll();
    GUIContainer::dispose();
}

const Property* GachaDrawAnimation::property(std::string_view name) const {
    using Reel = GachaDrawAnimation;
    // The tweens above address these two by name, so the strings must match. Other names are left
    // to the container's own properties.
    static constexpr Property table[] = {
        fern::property<&Reel::imageChangeInterval, &Reel::setImageChangeInterval>("imageChangeInterval"),
        fern::property<&Reel::sinusDivider, &Reel::setSinusDivider>("sinusDivider"),
    };
    return findProperty(table, name, GUIContainer::property(name));
}

}  // namespace fern
