/*
 * Builds a row of three invitation choices on a landscape, each a picture with a button below it
 * that share one action. The choices by code and by suggestion are enabled only while a neighbour
 * slot is free; they check this once when built and again at each change of neighbours.
 */
#include "friends/list/InviteFriendsSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/invite/MobileSuggestedFriendsPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {
constexpr int networkText = 7073;
constexpr int codeText = 7074;
constexpr int suggestionsText = 7075;

// Keeps a button's state in step with the number of free slots. The lambda captures a raw pointer,
// so it adds no reference of its own to the button.
void enableWhilePlaceIsFree(const Ref<GUIButton>& button) {
    const Callback<> update =
        bind(button, [button = button.get()] { button->setEnabled(Friends::getEmptySlotsCount() > 0); });
    // The signal only reports later changes, so the first state has to be set here.
    update();
    G::partnerMgr->friends->onNeighbourChanged.add(update);
}
}  // namespace

void InviteFriendsSlot::build() {
    const double margin = pageMargin(width_);
    addLandscape(*this, {margin, -131, width_ - 2 * margin, 176}, {.trees = Trees::none});
    const Callback<> byCode = unowned([] { G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::INVITE_CODE_POPUP); });
    // Left out of the check for free slots, so it can be used even when all of them are taken.
    addChoice("invite", 0, "invite_network", networkText, bind(G::facebook, &Facebook::invite));
    enableWhilePlaceIsFree(addChoice("invite_code", 1, "invite_code", codeText, byCode));
    enableWhilePlaceIsFree(addChoice("invite_suggested", 2, "invite_suggested", suggestionsText,
                                     unowned(MobileSuggestedFriendsPopup::askServer)));
}

// The picture answers a tap while its button does.
Ref<GUIButton> InviteFriendsSlot::addChoice(std::string_view id, int column, std::string_view picture, int text,
                                            const Callback<>& action) {
    constexpr double gap = 14;
    const double margin = pageMargin(width_);
    // With a width of 1000 and a margin of 20, each column is (960 - 28) / 3 = 310.7 wide, and
    // they start at 20, 344.7 and 669.3.
    const double width = (width_ - 2 * margin - 2 * gap) / 3, left = margin + column * (width + gap);
    const Ref<GUIImage> image = addImage(picture, {left + width / 2, -30, 0.74});
    const Ref<GUIButton> button =
        addButton(id, "button_mobile_blue_ipad", buttonPlace({left, 54, width, 66}), G::cnt->getLockit(text), action);
    // The picture has no enabled state of its own, so it looks up the button's at each tap.
    image->addListener("touchTap", bind(button, [button = button.get(), action] {
                           if (button->enabled()) action();
                       }));
    return button;
}

}  // namespace fern
