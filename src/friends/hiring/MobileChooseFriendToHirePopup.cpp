/*
 * Offers the neighbours without work and gives the id of the chosen one to the callback it was
 * opened with. The base window asks for the list and the cards once it is created, and a tap on a
 * card ends in `hire`. With nobody to offer, a tutor page and an invite button take the place of
 * the grid.
 */
#include "friends/hiring/MobileChooseFriendToHirePopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/hiring/FriendHireSlot.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int titleText = 4314;
constexpr int nobodyText = 4656;
constexpr int inviteText = 3435;
}  // namespace

Ref<MobilePopupWindow> MobileChooseFriendToHirePopup::create(const Value& arguments) {
    return make<MobileChooseFriendToHirePopup>(callbackOf<std::string>(arguments[0]));
}

MobileChooseFriendToHirePopup::MobileChooseFriendToHirePopup(Callback<std::string> hired)
    : MobileChooseVillageToVisitPopup({.statisticPrefix = ""}), hired_(std::move(hired)) {
    addBoardFrame(*this, {.title = titleText});
}

Friends::List MobileChooseFriendToHirePopup::getFriends() {
    Friends::List idle = Friends::getNeighboursCopy();
    // Only this local list is thinned out. One building in `hiredInBuildings` is enough to drop a
    // neighbour.
    std::erase_if(idle, [](const Ref<FriendData>& neighbour) { return !neighbour->hiredInBuildings.empty(); });
    return idle;
}

Ref<MobileVillageSlot> MobileChooseFriendToHirePopup::createSlot(const Ref<FriendData>& player) {
    return make<FriendHireSlot>(player, bind(this, &MobileChooseFriendToHirePopup::hire, player->id));
}

void MobileChooseFriendToHirePopup::setupNoFriendsLayout() {
    addTutorPage(G::cnt->getLockit(nobodyText));
    addButton("invite", "button_mobile_blue_ipad", buttonPlace({-10, 70, 300, 84}), G::cnt->getLockit(inviteText),
              bind(this, &MobileChooseFriendToHirePopup::invite));
}

void MobileChooseFriendToHirePopup::hire(const std::string& friendId) {
    // The id is captured by value, because the reference need not outlive this call.
    answer(bind(this, [this, friendId] { hired_(friendId); }));
}

void MobileChooseFriendToHirePopup::invite() {
    // The callback is wrapped again in the form that `create` unpacks, so a choice made after the
    // invitation can still reach whoever asked for it.
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::INVITE_METHOD_POPUP,
                                             {PopupEnum::CHOOSE_FRIEND_TO_HIRE, callbackValue<std::string>(hired_)});
}

}  // namespace fern
