/*
 * Builds the ground, the stones and their lights, and plays or hides the lights on request. One
 * loop fills stones_ and both lists of fx_, so an index means the same place in all of them and
 * the same entry of menhirMap. showMenhirs has to come before any menhir light: it sets
 * menhirCount_, which starts at 0 and limits where lights are played.
 */
#include "workshop/stonehenge/StonehengeAnim.h"

#include "gui/widgets/Widgets.h"
#include "workshop/stonehenge/ClipWidget.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

namespace {

constexpr double groundWidth = 450;
constexpr const char* asleep = "resources/runestone_asleep";

// Where their feet are, at the ground's own width: top, upper left, upper right, lower left, lower right.
constexpr struct {
    Point foot;
    double scale;
} places[] = {{{0, -92}, 1}, {{-118, -48}, 1.1}, {{118, -48}, 1.1}, {{-182, 36}, 1.2}, {{182, 36}, 1.2}};

}  // namespace

StonehengeAnim::StonehengeAnim(double width) {
    // Only the width stretches: at 675 the spread is 1.5, and a foot at x = 118 moves to 177,
    // while heights and stone sizes stay.
    const double spread = width / groundWidth;
    ground_ = addImage("stone_ground", {0, 0, spread, 1});
    for (const auto& [foot, scale] : places) {
        // The middle lies above the foot by 50 times the scale: for a stone of 1.2 that is 60, so
        // y goes from 36 to -24.
        const Point middle{foot.x * spread, foot.y - 50 * scale};
        fx_[GLOW_FX].push_back(add(make<ClipWidget>("fx_glow_gacha"), {middle.x, middle.y, 2.5}));
        stones_.push_back(add(make<GUIImage>(), {middle.x, middle.y, scale}));
        fx_[STARS_FX].push_back(add(make<ClipWidget>("fx_shining_star"), {middle.x, middle.y - 20, 1.4}));
    }
    altar_ = add(make<ClipWidget>("fx_altar_gacha"), {0, 8, 2.2});
}

StonehengeAnim::~StonehengeAnim() = default;

void StonehengeAnim::showMenhirs(int count) {
    menhirCount_ = count;
    for (int i = 0; i < int(stones_.size()); ++i)
        GUIAssets::drawImage(*stones_[std::size_t(i)], i < count ? MobileGachaPopup::menhirMap[i].img : asleep, true);
}

void StonehengeAnim::showFxAtMenhir(Fx kind, int index, bool once) {
    // An index outside the standing menhirs is ignored, so a sleeping stone gets no light.
    if (index >= 0 && index < menhirCount_) fx_[kind][std::size_t(index)]->play(once);
}

void StonehengeAnim::showAllMenhirFxOfType(Fx kind, bool once) {
    for (int index = 0; index < menhirCount_; ++index) showFxAtMenhir(kind, index, once);
}

void StonehengeAnim::hideMenhirFxOfType(Fx kind) {
    // Goes through all places, not just the first menhirCount_, so lights go out even if the count
    // has dropped.
    for (const Ref<ClipWidget>& fx : fx_[kind]) fx->setVisible(false);
}

void StonehengeAnim::hideAllMenhirFx() {
    hideMenhirFxOfType(STARS_FX);
    hideMenhirFxOfType(GLOW_FX);
}

void StonehengeAnim::showAltarFx() { altar_->play(); }
void StonehengeAnim::hideAltarFx() { altar_->setVisible(false); }

void StonehengeAnim::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    ground_->addListener(type, listener);
    for (const Ref<GUIImage>& stone : stones_) stone->addListener(type, listener);
}

}  // namespace fern
