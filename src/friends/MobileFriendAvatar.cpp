/*
 * Shows a local picture for a player first and, for ids that start with "AP", replaces it with the
 * one from the social network. The first picture's load callback asks for the user's data, and the
 * address in the answer is drawn into the same image. Listeners go to that image and not to the
 * container.
 */
#include "friends/MobileFriendAvatar.h"

#include "core/G.h"
#include "friends/PlayerLook.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/pictures/WebPictureLoader.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {
constexpr char ID_SEPARATOR = '-';
}

MobileFriendAvatar::MobileFriendAvatar(std::string_view id, int avatarWidth, int avatarHeight, bool loadAvatarOnStartup)
    : id_(id), avatarWidth_(avatarWidth), avatarHeight_(avatarHeight), thumbnail_(add(make<GUIImage>())) {
    // Connected before the first drawImage, so that a picture which is there at once is fitted
    // too.
    thumbnail_->imageCreated.add(bind(this, &MobileFriendAvatar::fit));
    if (id == Friends::TUTOR_ID) {
        GUIAssets::drawImage(*thumbnail_, G::partnerMgr->getFriendData(id)->avatar, true);
        return;
    }
    Callback<> onLoaded;
    if (loadAvatarOnStartup) onLoaded = bind(this, &MobileFriendAvatar::loadSocialAvatar);
    GUIAssets::drawImage(*thumbnail_, PlayerLook::faceOf(id), true, onLoaded);
}

MobileFriendAvatar::~MobileFriendAvatar() = default;

void MobileFriendAvatar::loadSocialAvatar() {
    if (isDisposed() || !id_.starts_with("AP")) return;
    // Asks for what follows the last separator: "AP-12-345" gives "345". Without a separator rfind
    // returns npos, npos + 1 wraps to 0, and the whole id is used.
    G::facebook->getUserData(id_.substr(id_.rfind(ID_SEPARATOR) + 1), bind(this, &MobileFriendAvatar::onUserData));
}

void MobileFriendAvatar::onUserData(const Value& user) {
    const std::string_view address = user["pic_square"].text();
    if (!isDisposed() && WebPictureLoader::isAddress(address)) GUIAssets::drawImage(*thumbnail_, address, true);
}

void MobileFriendAvatar::fit() {
    // The smaller ratio wins, so the whole picture fits and keeps its proportions: 21 x 35 in a
    // box of 105 x 105 gives min(5, 3) = 3, hence 63 x 105.
    const double scale =
        std::min(avatarWidth_ / thumbnail_->originalImageWidth(), avatarHeight_ / thumbnail_->originalImageHeight());
    thumbnail_->setScale(scale);
}

void MobileFriendAvatar::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    thumbnail_->addListener(type, listener);
}

void MobileFriendAvatar::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    thumbnail_->removeListener(type, listener);
}

}  // namespace fern
