/*
 * Gives a player's slot an invite button that turns into a sent mark once the invitation is
 * reported back.
 */
#include "friends/invite/SuggestedVillageSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/FriendParts.h"
#include "gui/widgets/GUIButton.h"
#include "social/Facebook.h"
#include "social/neighbours/FriendData.h"

namespace fern {

namespace {
constexpr int inviteText = 4637;
}

void SuggestedVillageSlot::setupGraphics() {
    addBasicGraphics("button_mobile_blue_ipad", G::cnt->getLockit(inviteText),
                     bind(this, &SuggestedVillageSlot::invite));
    // The flag outlasts the graphics, so a slot set up again shows the mark and not a fresh
    // button.
    if (isInvited_) onInvited();
}

void SuggestedVillageSlot::invite() {
    G::facebook->inviteById(getFriendData()->id, bind(this, &SuggestedVillageSlot::onInvited));
}

void SuggestedVillageSlot::onInvited() {
    isInvited_ = true;
    // The report may come while there is no button. A hidden button means that the mark is already
    // there, and a second one must not be added.
    if (!button_ || !button_->visible()) return;
    button_->setVisible(false);
    FriendParts::addSentMark(*this, {button_->x(), button_->y()});
}

}  // namespace fern
