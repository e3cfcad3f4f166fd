#include "friends/invite/MobileInviteMethodPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/FriendParts.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 3435;
constexpr int networkNoteText = 4659;

struct Method {
    std::string_view id, picture;
    int descriptionText, buttonText;
    void (*choose)();
};

const Method methods[] = {
    {"invite", "invite_network", 4638, 4641, [] { G::facebook->invite(); }},
    {"invite_suggested", "invite_suggested", 4639, 4642, FriendParts::askForSuggestions},
    {"invite_code", "invite_code", 4640, 4643,
     [] { G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::INVITE_CODE_POPUP); }},
};

constexpr int columnPitch = 320;

}  // namespace

Ref<MobilePopupWindow> MobileInviteMethodPopup::create(const Value& arguments) {
    if (arguments.size() > 0) backTarget_.assign(arguments.items().begin(), arguments.items().end());
    return make<MobileInviteMethodPopup>();
}

MobileInviteMethodPopup::MobileInviteMethodPopup() {
    FriendParts::addFrameWithBackButton(*this, titleText, unowned(goBack));
    int x = -columnPitch;
    for (const Method& method : methods) {
        addImage("friend_place", {x, 20, 1.45, 1.4});
        addText("hint_3", {x - 125, -165, 250, 80}, G::cnt->getLockit(method.descriptionText),
                {.vAlign = IText::MIDDLE});
        addImage(method.picture, {x, 15});
        addButton(method.id, "button_mobile_blue_ipad", {x, 165, 0.8}, G::cnt->getLockit(method.buttonText),
                  unowned(method.choose));
        x += columnPitch;
    }
    addText("thick_info", {-columnPitch - 145, 236, 290, 60}, G::cnt->getLockit(networkNoteText));
    center();
}

void MobileInviteMethodPopup::goBack() {
    if (backTarget_.empty()) return G::popwMgr->removeCurrentPopup();
    G::popwMgr->removeCurrentPopupAndShowNew(backTarget_[0].toText(), {backTarget_.begin() + 1, backTarget_.end()});
}

}  // namespace fern
