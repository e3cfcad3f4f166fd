/*
 * Builds the display of a round in its constructor and afterwards only changes it on request. Each
 * life is a child of lives_, the bar counts beaten health, and a marker slides along the bar with
 * the time. The boosts are read from the parameters and registered with the BoostManager while
 * their buttons are made, so building a Hud changes the state of the round too.
 */
#include "characters/minigame/Hud.h"

#include "characters/minigame/boosts/BoostButton.h"
#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/MinigameManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"

namespace fern::minigame {

namespace {
constexpr double barY = -346;
constexpr double barMiddle = (Hud::HUD_TOWER_START_X + Hud::HUD_TOWER_END_X) / 2;
constexpr double timeX = 276;
}  // namespace

Hud::Hud(double screenWidth, int lives, std::string_view lifePicture, int totalHealth, int seconds) {
    lives_ = addGroup({40 - screenWidth / 2, barY});
    for (int i = 0; i < lives; ++i) lives_->addImage(lifePicture, {44 * i, 0, 1.1});
    addProgress(totalHealth);
    updateTime(0, seconds);
    addBoosts(screenWidth);
}

Hud::~Hud() = default;

void Hud::addProgress(int totalHealth) {
    bar_ = add(make<GUIProgressBar>("progressbar_mini_game", 220, 24, 0, 0, totalHealth), {barMiddle, barY, 2.05, 1.1});
    // A total of 50 gives the thresholds 25, 37 and 50, with stars at x -74, 28 and 130.
    for (const double share : {0.5, 0.75, 1.0})
        unlitStars_.push_back(
            {int(share * totalHealth),
             addImage("transparent_white_star", {std::lerp(HUD_TOWER_START_X, HUD_TOWER_END_X, share), barY, 0.62})});
    addImage("minigame_time", {timeX, barY});
    time_ = addText("sign", {timeX - 92, barY - 20, 184, 40}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    tower_ = addImage("minigame_marker", {HUD_TOWER_START_X, barY});
}

// In reach of the thumbs, by turns at the left and at the right.
void Hud::addBoosts(double screenWidth) {
    const Value entries = G::cnt->getParameter("minigame_boosts");
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const Value data = BoostManager::composeBoostData(entries[i]);
        // A passive boost is registered but gets no button, so it takes no place in the order of
        // left and right.
        if (const BoostManager::Boost boost = G::minigameMgr->boostMgr->addBoost(data); boost && !boost->isPassive())
            addBoost(make<BoostButton>(boost, data["params"][0], boosts_.size() % 2 == 0 ? 1 : -1), screenWidth);
    }
}

void Hud::addBoost(const Ref<BoostButton>& button, double screenWidth) {
    // The first two stand 86 from the left and the right edge, the next two 206, as size / 2 is a
    // whole number.
    const double side = boosts_.size() % 2 == 0 ? -1 : 1, fromEdge = 86 + 120 * double(boosts_.size() / 2);
    boosts_.push_back(add(button, {side * (screenWidth / 2 - fromEdge), 306}));
}

void Hud::updateLives(int left) {
    // The index is the number left, so this takes the last picture away and relies on lives going
    // one at a time.
    if (left < lives_->numChildren()) lives_->disposeChild(Ref<GUIContainer>(lives_->getChildAt(left)));
}

void Hud::updateProgress(int killed) {
    bar_->setValue(killed);
    if (unlitStars_.empty() || unlitStars_.front().threshold > killed) return;
    GUIAssets::loadAssetToRenderer(*unlitStars_.front().picture, "upper_bar_xp");
    unlitStars_.erase(unlitStars_.begin());
}

void Hud::updateTime(double elapsed, double total) {
    // The text is set only when the whole second changes; the -1 at the start lets the first call
    // through.
    if (const int seconds = int(total - elapsed); std::exchange(shownSeconds_, seconds) != seconds)
        time_->setText(LockitUtil::getFormattedTimeText(seconds));
    tower_->setX(std::lerp(HUD_TOWER_START_X, HUD_TOWER_END_X, total > 0 ? std::clamp(elapsed / total, 0.0, 1.0) : 0));
}

void Hud::hideBoostsDescription() {
    for (const Ref<BoostButton>& boost : boosts_) boost->showDescription(false);
}

}  // namespace fern::minigame
