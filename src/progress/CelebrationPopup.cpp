#include "progress/CelebrationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "media/SoundEffectManager.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr int shareText = 163;
constexpr int skipText = 164;

// They rise from below the screen.
constexpr struct {
    const char* clip;
    double x, y;
} balloons[] = {{"fx_window_balloon_blue", -450, 440},  {"fx_window_balloon_purple_squirrel", -350, 520},
                {"fx_window_balloon_red", -220, 460},   {"fx_window_balloon_blue_squirrel", 240, 540},
                {"fx_window_balloon_orange", 360, 440}, {"fx_window_balloon_green", 450, 500}};
}  // namespace

CelebrationPopup::CelebrationPopup(const char* fanfare) {
    showed.addOnce(unowned([fanfare] { G::sndEffectMgr->playEffect(fanfare); }));
}

void CelebrationPopup::addEffects(const char* fourthFirework) {
    for (const auto& balloon : balloons) addOneTimeAnimation(balloon.clip, balloon.x, balloon.y);
    for (const double side : {-1.0, 1.0}) {
        addRepeatableAnimation("fx_window_confetti", 150 * side, -240, side);
        addRepeatableAnimation("fx_window_confetti", 420 * side, -240, -side);
    }
    addRepeatableAnimation("fx_firework_blue", -410, -140);
    addRepeatableAnimation("fx_firework_purple", 410, -150);
    addRepeatableAnimation("fx_firework_green", -430, 230);
    addRepeatableAnimation(fourthFirework, 430, 220);
}

void CelebrationPopup::addButtons(const Callback<>& share) {
    addButton("share", "button_mobile_blue_ipad", {-200, 285}, G::cnt->getLockit(shareText),
              bind(this, [this, share] { answer(share); }));

    const Callback<> close = bind(this, [this] { answer(nullptr); });
    if (Tutorial::isCompleted())
        addButton("skip", "button_mobile_grey_ipad", {200, 285}, G::cnt->getLockit(skipText), close,
                  {.closesCurrentPopup = true});
    else
        addButton("ok", "button_mobile_green_ipad", {200, 285}, G::cnt->getLockit(okText), close);
}

}  // namespace fern
