/*
 * Shows one hero who can pop into view, be tapped and speak. showHero makes the hero visible and
 * tappable at once. animateHero instead plays a puff whose HERO_SHOW label leads through onLabel
 * and pop to onArrived, where taps are first accepted. Effects such as the puff live in a group
 * inside the container passed as `behind`, not in the slot itself.
 */
#include "progress/heroes/HeroSlot.h"

#include "core/G.h"
#include "gui/widgets/GUIImage.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

using platform::Tween;

constexpr double popSeconds = 0.1;
constexpr double popScale = 1.1;
constexpr double halfHeight = 160;  // of a hero's picture

}  // namespace

HeroSlot::HeroSlot(const HeroPlace& where, GUIContainer& behind)
    : place(where), backEffect_(behind.addGroup({where.position.x, where.position.y - halfHeight * where.scale.y})),
      picture_(addImage(where.heroId, {0, 0, where.scale.x, where.scale.y})) {
    picture_->containerId = where.heroId;
    picture_->setVisible(false);
    picture_->addListener("touchTap", bind(this, &HeroSlot::onTap));
    backEffect_->setMouseEnabled(false);
    setMouseEnabled(false);
}

HeroSlot::~HeroSlot() = default;

void HeroSlot::showHero() {
    picture_->setVisible(true);
    setMouseEnabled(true);
}

// --- Arriving

void HeroSlot::animateHero() {
    const auto puff = Clips::make("fx_hero_popup", G::device->materialMgr->materialBasicAlphaDefault);
    puff->addListener(lumencore::Clip::LABEL_REACHED, bind(this, &HeroSlot::onLabel));
    backEffect_->addGroup()->node->addRenderable(puff);
    puff->callAfterLoad(bind(puff, [clip = puff.get()] { clip->playAnimation("1", 0, 1); }));
}

void HeroSlot::animateNewHero() {
    isNew_ = true;
    animateHero();
}

void HeroSlot::onLabel(std::string_view label) {
    if (label != "HERO_SHOW") return;
    // Made transparent before it becomes visible, so that the first step of pop fades the picture
    // in.
    picture_->setAlpha(0);
    picture_->setVisible(true);
    pop(bind(this, &HeroSlot::onArrived));
    // Sent while the pop is still running, so a listener can start the next hero before this one
    // has settled.
    animationCompleted.dispatch();
}

void HeroSlot::pop(const Callback<>& done) {
    // Both steps aim at sizes taken from place.scale, not from the current size, so a pop cut
    // short by another still ends correctly. Multiplying also keeps a mirrored hero mirrored: -0.8
    // swells to -0.88.
    const Point scale = place.scale;
    Tween::killOf(picture_.get());
    const auto steps = platform::Timeline::create({.onComplete = done});
    steps->append(Tween::to(picture_, popSeconds,
                            {{"scaleX", scale.x * popScale}, {"scaleY", scale.y * popScale}, {"alpha", 1}}));
    steps->append(Tween::to(picture_, popSeconds, {{"scaleX", scale.x}, {"scaleY", scale.y}}));
}

void HeroSlot::onArrived() {
    // Clears away the puff before a new hero's lasting glow goes into the same group.
    backEffect_->removeAllChildren(true);
    if (isNew_) {
        backEffect_->addGroup()->node->addRenderable(Clips::loopingEffect("fx_hero_glow"));
        // The same stars are added twice, the second time mirrored by a scale of -1.
        for (const double side : {1, -1}) {
            const Ref<GUIContainer> stars = addGroup({0, 0, side, 1});
            stars->setMouseEnabled(false);
            stars->node->addRenderable(Clips::loopingEffect("fx_hero_stars"));
        }
        spoke.dispatch();
    }
    setMouseEnabled(true);
}

// --- Speaking

void HeroSlot::onTap() {
    pop({});
    spoke.dispatch();
}

// The picture's upper edge is added to the slot's y, so the result is in the coordinates of the
// slot's parent.
Point HeroSlot::headTop() const { return {double(x()), y() + picture_->localBounds().value_or(Rectangle()).y}; }

void HeroSlot::dispose() {
    Tween::killOf(picture_.get());
    GUIContainer::dispose();
}

}  // namespace fern
