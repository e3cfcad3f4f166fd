/*
 * Draws one player of a sideways ranking in three layers: outline, avatar and labels. The avatar
 * is made at the first show and outlives hide, while the other two are built anew each time.
 * update starts the loading of the picture, once in the life of the slot.
 */
#include "friends/rankings/MobileSlidingRankingSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/MobileFriendAvatar.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/rankings/RankingCloud.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "social/neighbours/FriendData.h"

namespace fern {

using RankingLook::AVATAR_SIZE;

namespace {
constexpr int placeText = 6735;
}

MobileSlidingRankingSlot::MobileSlidingRankingSlot(const Ref<FriendData>& friendData)
    : friendData_(friendData), nameStyle_(RankingLook::nameStyle(*friendData)) {}

MobileSlidingRankingSlot::~MobileSlidingRankingSlot() = default;

void MobileSlidingRankingSlot::show() {
    if (!avatar_) {
        avatar_ = add(make<MobileFriendAvatar>(friendData_->id, AVATAR_SIZE, AVATAR_SIZE, false), {10, 0});
        avatar_->addListener("touchTap", bind(this, &MobileSlidingRankingSlot::showPoints));
    }
    // The group is made for everybody but stays empty for other players, so hide can treat all
    // slots alike.
    outline_ = make<GUIContainer>();
    const bool isPlayer = G::playerState["server_player_id"] == friendData_->id;
    if (isPlayer) addStretched(*outline_, "card_gold", {-58, -88, 136, 180});
    // From the second show on the avatar is already a child. Index 0 puts the outline beneath it,
    // whereas the labels are added last and lie above.
    addChildAt(outline_, 0);

    labels_ = addGroup();
    labels_->add(make<MobileUserNameTextField>(friendData_, isPlayer ? "ink_small" : nameStyle_, 135, 32), {-56, -80});
    // The labels cover the avatar and would otherwise take the taps meant for it.
    labels_->setMouseEnabled(false);
    labels_->addImage("face_frame", {10, 0, 0.8});
    labels_->addImage("ribbon", {10, 58});
    labels_->addText("notify_no", {-38, 45, 96, 24}, G::cnt->getLockit(placeText), {.parameters = {getRankingPlace()}});
    setVisible(true);
}

void MobileSlidingRankingSlot::hide() {
    disposeChild(std::exchange(labels_, nullptr));
    disposeChild(std::exchange(outline_, nullptr));
    setVisible(false);
}

void MobileSlidingRankingSlot::update() {
    // The avatar is tested first, so an update before the first show does not use up the one load.
    if (avatar_ && !std::exchange(isUpdated_, true)) avatar_->loadSocialAvatar();
}

int MobileSlidingRankingSlot::getRankingPlace() const { return friendData_->rankingPlace; }

void MobileSlidingRankingSlot::showPoints() { RankingCloud::show(*friendData_, *this, {10, -77}); }

}  // namespace fern
