/*
 * Puts together the parts that celebration windows share: a sky with fireworks, confetti and
 * balloons over a meadow, a pair of buttons, and cards for rewards. The constructor only arranges
 * for the fanfare, which sounds once when the window shows. addStage lays its pictures from back
 * to front, with the title bar last. Both buttons end in answer, one with the callback for sharing
 * and the other with null.
 */
#include "progress/CelebrationPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "media/SoundEffectManager.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr int shareText = 163;
constexpr int skipText = 164;

constexpr double meadowTop = 196;

// Across the sky from its middle part to the edge of the screen, 0 to 1, and down from the title bar.
constexpr struct {
    const char* clip;
    double side, out, y;
} balloons[] = {
    {"fx_window_balloon_purple_squirrel", -1, 0.1, -172}, {"fx_window_balloon_red", -1, 0.5, -140},
    {"fx_window_balloon_blue", -1, 0.88, -168},           {"fx_window_balloon_orange", 1, 0.12, -140},
    {"fx_window_balloon_green", 1, 0.88, -150},           {"fx_window_balloon_blue_squirrel", 1, 0.5, -176}};
}  // namespace

CelebrationPopup::CelebrationPopup(const char* fanfare) {
    // Only the pointer is kept, so the name of the sound must live until the window shows, as a
    // literal does.
    showed.addOnce(unowned([fanfare] { G::sndEffectMgr->playEffect(fanfare); }));
}

void CelebrationPopup::addStage(int titleText, const char* fourthFirework, double room) {
    // `room` is half the width left free in the middle, and `sky` is the strip from there to 20
    // short of the edge. With a width of 1000 and a room of 200, edge is 480 and sky 280, so a
    // balloon with `out` at 0.5 hangs at 340 on its side. The fireworks count inwards from the
    // edge instead.
    const double edge = getEffectivePopupWidth() / 2 - 20, sky = edge - room;
    addBackdrop(*this);
    addImage("rays", {0, -116, 1.3})->setMouseEnabled(false);
    addMeadow(*this, meadowTop);
    addRepeatableAnimation("fx_firework_blue", 0.3 * sky - edge, -150);
    addRepeatableAnimation("fx_firework_purple", edge - 0.3 * sky, -160);
    addRepeatableAnimation("fx_firework_green", 0.7 * sky - edge, -90);
    addRepeatableAnimation(fourthFirework, edge - 0.7 * sky, -80);
    constexpr double halfRain = 160;  // which keeps off the words in the middle
    for (const double side : {-1.0, 1.0}) {
        addRepeatableAnimation("fx_window_confetti", side * (room + halfRain), contentTop - 30);
        addRepeatableAnimation("fx_window_confetti", side * (room + halfRain + 0.4 * sky), contentTop - 30, -1);
    }
    for (const auto& [clip, side, out, y] : balloons)
        addOneTimeAnimation(clip, side * (room + sky * out), y, 0.84, 0.84);
    addTitleBar(*this, {.title = titleText, .closeButton = false});
}

void CelebrationPopup::addButtons(const Callback<>& share) {
    // The tutorial leaves only one button, in the middle.
    const double squirrel = Tutorial::isCompleted() ? 0 : -160;
    addImage("grass_shadow_ipad", {squirrel, 344, 0.5});
    addImage("squirrel_portrait_connection", {squirrel, 299, 0.57});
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
                                     std::string_view name, std::string_view amount) {
    constexpr double margin = 12, plateHeight = 48, nameHeight = 30, usualCard = 190;
    // Places are found from the bottom up, and the picture gets what is left. In an area 200 high
    // that starts at 0, the plate begins at 140 and the name at 106.
    const double middle = area.x + area.width / 2, plateTop = area.bottom() - margin - plateHeight;
    const double nameTop = plateTop - nameHeight - 4;
    addStretched(parent, "card", area);
    // Cards wider than usual enlarge their picture, while narrower ones do not shrink it this way.
    const double larger = std::max(1.0, area.width / usualCard);
    const Ref<GUIImage> image = parent.addGroup({middle, (area.y + nameTop) / 2 + 4, larger})->add(make<GUIImage>());
    if (!picture.empty()) GUIAssets::drawImage(*image, picture, true);
    // The group enlarges the image, so the limits are divided by the same factor first. A card 285
    // wide has a factor of 1.5: the image may take 174 and shows as 261, which is the width
    // between the margins.
    image->setMaxSize((area.width - 2 * margin) / larger, (nameTop - area.y - margin) / larger);
    parent.addText("ink_small", {area.x + 6, nameTop, area.width - 12, nameHeight}, name,
                   {.vAlign = IText::MIDDLE, .multiline = false});
    addStretched(parent, "plate_violet", {area.x + margin, plateTop, area.width - 2 * margin, plateHeight});
    parent.addText("sign", {area.x + margin + 4, plateTop, area.width - 2 * margin - 8, plateHeight}, amount,
                   {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
