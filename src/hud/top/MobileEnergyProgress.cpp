/*
 * Drops a board with the time until the next energy when the amount falls to a quarter of the
 * maximum or less. update() decides whether to slide it down, and a listener on the timer keeps
 * the time fresh while it is out.
 */
#include "hud/top/MobileEnergyProgress.h"

#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int titleText = 93;
constexpr int descriptionText = 7201;
constexpr int lowShare = 4;  // a quarter of the maximum
}  // namespace

MobileEnergyProgress::MobileEnergyProgress() {
    content_->addImage("energy_upper_bar", {-76, -14});
    content_->addText("upperbar_number", {-92, -2, 40, 26}, "+1", {.vAlign = IText::MIDDLE, .multiline = false});
    time_ = addFigure(titleText, descriptionText);
    G::timeMgr->timer.add(bind(this, &MobileEnergyProgress::showTime));
}

MobileEnergyProgress::~MobileEnergyProgress() = default;

void MobileEnergyProgress::update() {
    const int energy = G::player->getCharacteristic(GameEnum::ENERGY);
    // The new amount is stored before any check can return, so the next call compares with it.
    // Since energy_ starts at 0, the first call sees no fall.
    const bool fell = energy < std::exchange(energy_, energy);
    // With a maximum of 30, 7 passes as 28 <= 30, and 8 does not as 32 > 30.
    if (!fell || energy == 0 || energy * lowShare > G::player->getCharacteristic(GameEnum::MAX_ENERGY)) return;
    if (isOut() || G::stateMgr->isInFriendMode()) return;
    slideDown();
    // This has to follow slideDown(), as showTime() does nothing while the board is in.
    showTime();
}

void MobileEnergyProgress::showTime() {
    if (!isOut()) return;
    const std::int64_t left = G::energyUtil->nextEnergyReplenish - G::timeMgr->getCurrentTime();
    time_->setText(LockitUtil::getFormattedTimeText(int(std::max<std::int64_t>(left, 0))));
}

}  // namespace fern
