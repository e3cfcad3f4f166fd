#include "progress/CelebrationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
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
    addImage("grass_shadow_ipad", {0, 344, 0.5});
    addImage("squirrel_portrait_connection", {0, 296, 0.74});
    addButton("share", "button_mobile_blue_ipad", buttonPlace({-416, 266, 300, 76}), G::cnt->getLockit(shareText),
              bind(this, [this, share] { answer(share); }));

    const Callback<> close = bind(this, [this] { answer(nullptr); });
    if (Tutorial::isCompleted())
        addButton("skip", "button_mobile_green_ipad", buttonPlace({116, 266, 300, 76}), G::cnt->getLockit(skipText),
                  close, {.closesCurrentPopup = true});
    else
        addButton("ok", "button_mobile_green_ipad", buttonPlace({116, 266, 300, 76}), G::cnt->getLockit(okText), close);
}

void CelebrationPopup::addRewardCard(GUIContainer& parent, const Rectangle& area, std::string_view picture,
                                     std::string_view amount) {
    constexpr double margin = 12, plateHeight = 48;
    const double middle = area.x + area.width / 2, plateTop = area.bottom() - margin - plateHeight;
    addStretched(parent, "card", area);
    const Ref<GUIImage> image = parent.add(make<GUIImage>(), {middle, (area.y + plateTop) / 2});
    if (!picture.empty()) GUIAssets::drawImage(*image, picture, true);
    image->setMaxSize(area.width - 2 * margin, plateTop - area.y - 2 * margin);
    addStretched(parent, "plate_violet", {area.x + margin, plateTop, area.width - 2 * margin, plateHeight});
    parent.addText("sign", {area.x + margin + 4, plateTop, area.width - 2 * margin - 8, plateHeight}, amount,
                   {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
