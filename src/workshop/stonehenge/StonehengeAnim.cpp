#include "workshop/stonehenge/StonehengeAnim.h"

#include "buildings/special/Stonehenge.h"
#include "media/Clips.h"
#include "workshop/stonehenge/ClipWidget.h"

namespace fern {

namespace {

constexpr double circleScale = 1.2;

// In the order in which they are won: top, upper left, upper right, lower left, lower right.
constexpr struct {
    Point star, glow;
} menhirPlaces[] = {{{0, -105}, {0, -120}},
                    {{-112, -66}, {-134, -70}},
                    {{112, -66}, {134, -70}},
                    {{-69, -4}, {-84, 10}},
                    {{69, -4}, {84, 10}}};

}  // namespace

StonehengeAnim::StonehengeAnim() : clip_(Clips::make("stonehenge")) {
    const Ref<GUIContainer> circle = addGroup({0, 0, circleScale});
    stones_ = circle->addGroup();
    stones_->node->addRenderable(clip_);
    altar_ = circle->add(make<ClipWidget>("fx_altar_gacha"), {0, -23, 1.8});
    for (const auto& place : menhirPlaces) {
        fx_[GLOW_FX].push_back(add(make<ClipWidget>("fx_glow_gacha"), {place.glow.x, place.glow.y, 2.5}));
        fx_[STARS_FX].push_back(circle->add(make<ClipWidget>("fx_shining_star"), {place.star.x, place.star.y, 1.2}));
    }
}

StonehengeAnim::~StonehengeAnim() = default;

void StonehengeAnim::showMenhirs(int count) {
    menhirCount_ = count;
    clip_->playAnimation(Stonehenge::animationFor(count));
}

void StonehengeAnim::showFxAtMenhir(Fx kind, int index, bool once) {
    if (index >= 0 && index < menhirCount_) fx_[kind][std::size_t(index)]->play(once);
}

void StonehengeAnim::showAllMenhirFxOfType(Fx kind, bool once) {
    for (int index = 0; index < menhirCount_; ++index) showFxAtMenhir(kind, index, once);
}

void StonehengeAnim::hideMenhirFxOfType(Fx kind) {
    for (const Ref<ClipWidget>& fx : fx_[kind]) fx->setVisible(false);
}

void StonehengeAnim::hideAllMenhirFx() {
    hideMenhirFxOfType(STARS_FX);
    hideMenhirFxOfType(GLOW_FX);
}

void StonehengeAnim::showAltarFx() { altar_->play(); }
void StonehengeAnim::hideAltarFx() { altar_->setVisible(false); }

void StonehengeAnim::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    stones_->addListener(type, listener);
}

}  // namespace fern
