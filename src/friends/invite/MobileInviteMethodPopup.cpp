/*
 * Shows three cards side by side, one for each entry of a table that holds the texts, the picture
 * and the action of its button. The way back is kept outside the popup, in per-game state: create
 * stores the name and arguments of the popup to return to, and goBack reopens it from there. That
 * state therefore has to be set before the back button is used, and it outlives the popup itself.
 */
#include "friends/invite/MobileInviteMethodPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/FriendParts.h"
#include "friends/invite/MobileSuggestedFriendsPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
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

// The order here is the order of the cards from left to right. The constructor divides the page by
// a fixed 3, so another entry needs a change there too.
const Method methods[] = {
    {"invite", "invite_network", 4638, 4641, [] { G::facebook->invite(); }},
    {"invite_suggested", "invite_suggested", 4639, 4642, MobileSuggestedFriendsPopup::askServer},
    {"invite_code", "invite_code", 4640, 4643,
     [] { G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::INVITE_CODE_POPUP); }},
};

constexpr double gap = 14, cardHeight = 532;

}  // namespace

Ref<MobilePopupWindow> MobileInviteMethodPopup::create(const Value& arguments) {
    // An opening without arguments leaves the earlier target in place. The first item is the
    // popup's name and the rest are its arguments: {name, 5} reopens that popup with {5}.
    if (arguments.size() > 0) backTarget_.assign(arguments.items().begin(), arguments.items().end());
    return make<MobileInviteMethodPopup>();
}

MobileInviteMethodPopup::MobileInviteMethodPopup() {
    FriendParts::addFrameWithBackButton(*this, titleText, unowned(goBack));
    const Rectangle page = getPage(*this);
    // Three cards have two gaps between them: a page 1000 wide gives (1000 - 28) / 3 = 324 for
    // each.
    const double width = (page.width - 2 * gap) / 3;
    double x = page.x;
    int variety = 0;
    for (const Method& method : methods) {
        const double middle = x + width / 2;
        addStretched(*this, "card", {x, page.y, width, cardHeight});
        addText("heading_small", {x + 16, page.y + 16, width - 32, 84}, G::cnt->getLockit(method.descriptionText),
                {.vAlign = IText::MIDDLE});
        addLandscape(*this, {x + 16, page.y + 108, width - 32, 316}, {.picture = "view_sky", .variety = variety++});
        addImage(method.picture, {middle, page.y + 296, 1.15});
        addButton(method.id, "button_mobile_blue_ipad", buttonPlace({x + 16, page.y + 440, width - 32, 76}),
                  G::cnt->getLockit(method.buttonText), unowned(method.choose));
        x += width + gap;
    }
    addText("ink_small", {page.x, page.y + cardHeight, page.width, page.height - cardHeight},
            G::cnt->getLockit(networkNoteText), {.vAlign = IText::MIDDLE});
    center();
}

void MobileInviteMethodPopup::goBack() {
    // With no target ever stored there is nothing to reopen, so the popup just closes.
    if (backTarget_.empty()) return G::popwMgr->removeCurrentPopup();
    G::popwMgr->removeCurrentPopupAndShowNew(backTarget_[0].toText(), {backTarget_.begin() + 1, backTarget_.end()});
}

}  // namespace fern
