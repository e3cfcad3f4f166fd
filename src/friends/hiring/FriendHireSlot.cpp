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
    addBasicGraphics("village_picture", "village_name_4", neighbour.name(), "button_mobile_green_ipad",
                     G::cnt->getLockit(hireText), chosen_);
    addLevelBoard(neighbour.level);
    addAvatar(neighbour.id);
    if (!neighbour.isNameAndAvatarFilled()) neighbour.fillNameAndAvatar(bind(this, &FriendHireSlot::updateName));
}

void FriendHireSlot::updateName() {
    if (isInitied()) setTopText(getFriendData()->name());
}

}  // namespace fern
