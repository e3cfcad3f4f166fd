/*
 * Shows the player's hearts and opens the way to more of them on a tap. It listens to the player's
 * status from construction until dispose(), which therefore has to run before the element goes.
 */
#include "hud/top/MobileHeartHudElement.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUITextField.h"
#include "hud/top/CounterSlot.h"
#include "media/SoundEffectManager.h"
#include "quests/tutorial/Tutorial.h"
#include "shop/OutOfResourceUtil.h"

namespace fern {

// The element serves as container for both pictures and texts, and keeps just the amount from the
// slot.
MobileHeartHudElement::MobileHeartHudElement()
    : amount_(CounterSlot::build(*this, *this, "heart", bind(this, &MobileHeartHudElement::getMore)).amount) {
    // The signal tells of later changes, so the first amount is written by hand.
    onStatusChanged("heart");
    G::player->statusChanged.add(bind(this, &MobileHeartHudElement::onStatusChanged));
}

MobileHeartHudElement::~MobileHeartHudElement() = default;

void MobileHeartHudElement::onStatusChanged(const std::string& name) {
    if (name == "heart") amount_->setText(G::player->getCharacteristicString(name));
}

void MobileHeartHudElement::getMore() {
    if (!Tutorial::isCompleted()) return;
    G::sndEffectMgr->playEffect("button_click");
    OutOfResourceUtil::getMoreResource("heart");
}

void MobileHeartHudElement::dispose() {
    G::player->statusChanged.remove(bind(this, &MobileHeartHudElement::onStatusChanged));
    GUIContainer::dispose();
}

}  // namespace fern
