/*
 * Keeps a ring of stars turning and lights them from the last child to the first. A tween that
 * repeats without end calls placeStars, which lays out the children by the tween's progress; left_
 * counts the stars still unlit, so update never puts one out again.
 */
#include "characters/minigame/HitProgress.h"

#include "gui/widgets/Widgets.h"
#include <numbers>

namespace fern::minigame {

HitProgress::HitProgress(int count) : left_(count) {
    setMouseEnabled(false);
    for (int i = 0; i < count; ++i) addImage("transparent_white_star");
    turning_ = platform::Tween::empty(2, {.repeats = -1, .onUpdate = bind(this, &HitProgress::placeStars)});
    placeStars();
}

void HitProgress::update(int left) {
    for (; left_ > std::max(left, 0); --left_)
        GUIAssets::loadAssetToRenderer(*refCast<GUIImage>(getChildAt(left_ - 1)), "upper_bar_xp");
}

// On an ellipse that leans as the foe does; the nearer, the larger.
void HitProgress::placeStars() {
    constexpr double degree = std::numbers::pi / 180;
    const double lean = rotation() * degree;
    for (int i = 0; i < numChildren(); ++i) {
        const double angle = std::fmod(360 * (turning_->progress() + double(i) / numChildren()), 360);
        const double across = 100 * std::cos((angle - 90) * degree), down = 25 * std::sin((angle - 90) * degree);
        GUIContainer& star = *getChildAt(i);
        star.setPosition(across * std::cos(lean) - down * std::sin(lean),
                         across * std::sin(lean) + down * std::cos(lean));
        // Without a lean, a star at angle 0 is at the back, 25 up and at scale 0.5; at 180 it is
        // in front, 25 down and at scale 1.
        star.setScale(0.5 + std::min(angle, 360 - angle) / 360);
    }
}

void HitProgress::dispose() {
    turning_->kill();
    GUIContainer::dispose();
}

}  // namespace fern::minigame
