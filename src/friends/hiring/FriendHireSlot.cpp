/*
 * Fills a player's card with a hire button at once, and has a missing name fetched, to replace the
 * shown text when it comes.
 */
#include "friends/hiring/FriendHireSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "social/neighbours/FriendData.h"

namespace fern {

namespace {
constexpr int hireText = 4313;
}

void FriendHireSlot::setupGraphics() {
    FriendData& neighbour = *getFriendData();
    addBasicGraphics("button_mobile_green_ipad", G::cnt->getLockit(hireText), chosen_);
    if (!neighbour.isNameAndAvatarFilled()) neighbour.fillNameAndAvatar(bind(this, &FriendHireSlot::updateName));
}

void FriendHireSlot::updateName() {
    // The answer may come when the card's graphics are already gone.
    if (isInitied()) setTopText(getFriendData()->name());
}

}  // namespace fern
