/*
 * Shows energy as a bar with a text, in one look for home and another for a friend's village.
 * Switching between them throws away the pictures and texts and builds new ones, which stay
 * without values until the next update(). update() then writes either the amount or, at zero, a
 * countdown that the timer keeps running.
 */
#include "hud/top/MobileEnergyElementHud.h"

#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/Player.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "world/GameState.h"

namespace fern {

MobileEnergyElementHud::MobileEnergyElementHud() : MobileResourceElementHud("energy") {
    // The base constructor used here makes no pictures, so slot_ and bar_ have to be filled before
    // anything touches them.
    MobileEnergyElementHud::onReturnHome();
}

MobileEnergyElementHud::~MobileEnergyElementHud() = default;

void MobileEnergyElementHud::onFriendVisit() {
    // The build comes first, because the base method hides the "+" of slot_, and a later build
    // would bring a visible one back.
    build("progressbar_energy_friends", "energy_friends_upper_bar");
    MobileResourceElementHud::onFriendVisit();
}

void MobileEnergyElementHud::onReturnHome() {
    build("progressbar_energy", "energy_upper_bar");
    MobileResourceElementHud::onReturnHome();
}

void MobileEnergyElementHud::build(std::string_view barStyle, std::string_view iconName) {
    removeAllChildren(true);
    labels->removeAllChildren(true);
    const lumencore::Listener buy = bind(this, &MobileEnergyElementHud::onTap);
    bar_ = addBar(barStyle, 100);
    bar_->addListener("touchTap", buy);
    slot_ = CounterSlot::around(*this, *labels, iconName, 57, buy);
}

void MobileEnergyElementHud::update() {
    const int most = G::stateMgr->isInFriendMode() ? MAX_FRIEND_ENERGY : G::player->getCharacteristic("max_energy");
    const int energy = G::player->getCharacteristic(resource_);
    bar_->setMax(most);
    bar_->setValue(energy);
    // Energy can exceed the maximum, and such an amount gets a style of its own.
    slot_.amount->setStyle(energy > most ? "upperbar_number_2" : "upperbar_number");

    const Callback<> countdown = bind(this, &MobileEnergyElementHud::showCountdown);
    if (energy == 0) return G::timeMgr->callAndAddToTimer(countdown);
    // A countdown still on the timer would overwrite the amount at its next tick.
    G::timeMgr->timer.remove(countdown);
    slot_.amount->setText(std::to_string(energy) + "/" + std::to_string(most));
}

void MobileEnergyElementHud::showCountdown() {
    // The moment may have passed before the new energy arrives, so the time stops at zero.
    const std::int64_t left = G::energyUtil->nextEnergyReplenish - G::timeMgr->getCurrentTime();
    slot_.amount->setText(LockitUtil::getFormattedTimeText(int(std::max<std::int64_t>(left, 0)), false));
}

}  // namespace fern
