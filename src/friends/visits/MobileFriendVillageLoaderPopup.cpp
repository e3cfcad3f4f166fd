/*
 * Covers the change of villages with a background, two bars, a clock and one line naming the
 * destination. The line is written at once with the name known so far, and again when the friend's
 * data has arrived.
 */
#include "friends/visits/MobileFriendVillageLoaderPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/VekTextFieldNew.h"
#include "hud/MobileUIScale.h"
#include "media/AssetManager.h"
#include "media/PictureSymbols.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {
constexpr int goingHomeText = 516;
constexpr int goingToFriendText = 2030;
constexpr const char *backgroundPicture = "journey_background", *barPicture = "journey_bar",
                     *clockPicture = "journey_clock";
}  // namespace

Ref<Object> MobileFriendVillageLoaderPopup::preparePictures(const Callback<>& ready) {
    // These must be the same pictures that the constructor fetches; one added there but not here
    // would not be prepared.
    return fern::preparePictures({backgroundPicture, barPicture, clockPicture}, ready);
}

MobileFriendVillageLoaderPopup::MobileFriendVillageLoaderPopup(std::string_view friendId, bool returnHome)
    : PopupWindow("mobile.MobileFriendVillageLoaderPopup"), returnHome_(returnHome),
      friendData_(G::partnerMgr->getFriendData(friendId)), line_(make<VekTextFieldNew>("sign_large", 671, 58)) {
    background->addChild(G::assetMgr->getAsset(backgroundPicture));
    // The clock is added after the bars, so it lies on top of the upper one at the same height.
    for (const int y : {-190, 190}) DisplayUtil::addTo(*window, G::assetMgr->getAsset(barPicture), 0, y);
    DisplayUtil::addTo(*window, G::assetMgr->getAsset(clockPicture), 0, -190);
    DisplayUtil::addTo(*window, line_, -335, 100);
    line_->setTextBehaviour(platform::TextAlign::center);

    showDestination();
    // Nothing is awaited on the way home, where the destination does not depend on the friend's
    // name.
    if (!returnHome_)
        friendData_->callWhenNameAndAvatarFilled(bind(this, &MobileFriendVillageLoaderPopup::showDestination));
    setScaleX(G::uiScale->popupsScale);
    setScaleY(G::uiScale->popupsScale);
    center();
}

MobileFriendVillageLoaderPopup::~MobileFriendVillageLoaderPopup() = default;

void MobileFriendVillageLoaderPopup::showDestination() {
    // The friend's data may arrive after the journey has ended and the popup is gone.
    if (isDestroyed()) return;
    line_->setText(G::cnt->getLockit(returnHome_ ? goingHomeText : goingToFriendText), {friendData_->firstName()});
}

}  // namespace fern
