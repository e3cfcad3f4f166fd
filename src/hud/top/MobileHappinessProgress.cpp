/*
 * Shows happiness on a bar between the lower and upper bound of the current step, and slides down
 * when the value differs from that of the last update(). While the experience board is out it
 * stays up.
 */
#include "hud/top/MobileHappinessProgress.h"

#include "core/G.h"
#include "economy/Player.h"
#include "economy/village/BuildingManager.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {
constexpr int descriptionText = 3958;
}

MobileHappinessProgress::MobileHappinessProgress(const Ref<MobileProgressBoard>& xpBoard) : xpBoard_(xpBoard) {
    bar_ = content_->add(make<GUIProgressBar>("hud_bar_progressbar_hud", 120, 23), {2, -24});
    content_->addImage("hud_icon_happiness", {-78, -24, 1.29});
    content_->addImage("home_upper_bar", {82, -26, 0.8});
    addCaption(descriptionText, {-102, 2, 204, 46}, true);
}

MobileHappinessProgress::~MobileHappinessProgress() = default;

void MobileHappinessProgress::update() {
    const int happiness = G::player->getCharacteristic("happiness_proper"), aim = G::bldgMgr->happinessUpperBound;
    bar_->setMax(aim);
    bar_->setMin(G::bldgMgr->happinessLowerBound);
    bar_->setValue(happiness, std::to_string(happiness) + "/" + std::to_string(aim));
    // The exchange stands first, so the value is remembered even if the other board blocks the
    // slide. That change does not bring the board down later.
    if (std::exchange(lastHappiness_, happiness) != happiness && !xpBoard_->isOut()) slideDown();
}

}  // namespace fern
