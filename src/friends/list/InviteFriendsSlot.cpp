#include "friends/list/InviteFriendsSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/FriendParts.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {
constexpr int networkText = 7073;
constexpr int codeText = 7074;
constexpr int suggestionsText = 7075;
}  // namespace

InviteFriendsSlot::InviteFriendsSlot(double width) : width_(width) {}

InviteFriendsSlot::~InviteFriendsSlot() = default;

void InviteFriendsSlot::build() {
    addChoice("invite", 0, "invite_network", networkText, bind(G::facebook, &Facebook::invite));
    codeButton_ = addChoice("invite_code", 1, "invite_code", codeText, bind(this, &InviteFriendsSlot::inviteByCode));
    suggestionButton_ = addChoice("invite_suggested", 2, "invite_suggested", suggestionsText,
                                  bind(this, &InviteFriendsSlot::suggestPlayers));
    checkSlots();
    G::partnerMgr->friends->onNeighbourChanged.add(bind(this, &InviteFriendsSlot::checkSlots));
}

void InviteFriendsSlot::release() {
    G::partnerMgr->friends->onNeighbourChanged.remove(bind(this, &InviteFriendsSlot::checkSlots));
    codeButton_ = suggestionButton_ = nullptr;
    BaseSlot::release();
}

Ref<GUIButton> InviteFriendsSlot::addChoice(std::string_view id, int column, std::string_view picture, int text,
                                            const Callback<>& action) {
    constexpr double margin = 40, gap = 14;
    const double width = (width_ - 2 * margin - 2 * gap) / 3, left = margin + column * (width + gap);
    addImage(picture, {left + width / 2, -28, 0.82})->addListener("touchTap", bind(this, [action] { action(); }));
    return addButton(id, "button_mobile_blue_ipad", buttonPlace({left, 68, width, 66}), G::cnt->getLockit(text),
                     action);
}

void InviteFriendsSlot::checkSlots() {
    if (isDisposed()) return;
    hasFreeSlot_ = Friends::getEmptySlotsCount() > 0;
    codeButton_->setEnabled(hasFreeSlot_);
    suggestionButton_->setEnabled(hasFreeSlot_);
}

void InviteFriendsSlot::inviteByCode() {
    if (hasFreeSlot_) G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::INVITE_CODE_POPUP);
}

void InviteFriendsSlot::suggestPlayers() {
    if (hasFreeSlot_) FriendParts::askForSuggestions();
}

}  // namespace fern
