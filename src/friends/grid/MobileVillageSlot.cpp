/*
 * Draws what the cards of players have in common and keeps the references to the parts that change
 * later. A subclass calls `addBasicGraphics` from its own setup and may replace the name
 * afterwards. Destroying the slot drops the graphics but keeps the player, so the card still knows
 * whom it shows; disposing drops the player too.
 */
#include "friends/grid/MobileVillageSlot.h"

#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/PlayerLook.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "social/neighbours/FriendData.h"

namespace fern {

MobileVillageSlot::MobileVillageSlot(const Ref<FriendData>& friendData) : friendData_(friendData) {}

MobileVillageSlot::~MobileVillageSlot() = default;

void MobileVillageSlot::destroySlot() {
    GridSlot::destroySlot();
    button_ = nullptr;
    topText_ = nullptr;
}

void MobileVillageSlot::dispose() {
    // The base goes first, while the player is still there; after this `getFriendData` gives null.
    GridSlot::dispose();
    friendData_ = nullptr;
}

void MobileVillageSlot::addBasicGraphics(std::string_view buttonStyle, std::string_view buttonText,
                                         const Callback<>& tapped) {
    addImage("neighbour_card");
    // The village goes in before its frame, which has the same place and scale and so covers its
    // edges.
    GUIAssets::drawImage(*add(make<GUIImage>(), {0, -53, 1, 0.94}), PlayerLook::villageOf(friendData_->id), true);
    addImage("village_frame", {0, -53, 1, 0.94});
    setTopText(friendData_->name());
    button_ = addButton("ok", buttonStyle, buttonPlace({-72, 72, 292, 61}), buttonText, tapped);
    FriendParts::addFramedAvatar(*this, friendData_->id, {-168, 70, 0.92});
    FriendParts::addLevelStar(*this, friendData_->level, {-120, 112, 0.86});
}

// A new field, since the new name may need the other kind of font.
void MobileVillageSlot::setTopText(std::string_view text) {
    // On the first call there is no old field yet, and `disposeChild` is given null.
    disposeChild(topText_);
    topText_ = MobileUserNameTextField::addName(*this, "village_name_4", {-68, 31, 284, 38}, text);
}

}  // namespace fern
