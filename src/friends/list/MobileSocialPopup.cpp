/*
 * Shows the friends list: a row of invitation choices followed by two groups of village cards,
 * social friends and in-game neighbours. The constructor builds the list and its groups, fills
 * them from the data at hand and then asks the server for more. Changes of neighbours and
 * "set_friend_info" messages run updateGroups again, which sorts everyone anew. The answer to the
 * request only adds trading marks to cards that are already there.
 */
#include "friends/list/MobileSocialPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/list/GroupsContainer.h"
#include "friends/list/InviteFriendsSlot.h"
#include "friends/list/VillageSlot.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"
#include "world/GameState.h"

namespace fern {

namespace {

constexpr int titleText = 3918;
constexpr int homeText = 3913;
constexpr int neighboursText = 7070;
constexpr int socialFriendsText = 7072;

constexpr int MAX_VISIBLE_SLOTS = 2;
constexpr double rowPitch = 262;  // the next row looks in

}  // namespace

Ref<MobilePopupWindow> MobileSocialPopup::create(const Value& arguments) {
    // titleText is the default heading, used when the opener gives no other number.
    return make<MobileSocialPopup>(arguments[0].toInt(titleText));
}

MobileSocialPopup::MobileSocialPopup(int headerLockit) : tutor_(Friends::getQuorvelCopy()) {
    addBackdrop(*this);
    addBand(*this, "grass_big", 208, 408);
    addList();
    // Needs the groups that addList has just made.
    updateGroups();
    addTitleBar(*this, {.title = headerLockit});
    if (G::stateMgr->isInFriendMode()) addHomeButton();
    center();

    listeners.on(G::partnerMgr->friends->onNeighbourChanged, bind(this, &MobileSocialPopup::updateGroups));
    listeners.onServerMessage("set_friend_info", bind(this, &MobileSocialPopup::updateGroups));
    // Registered before the request below goes out, so that its answer finds a listener. It is
    // heard once, for that one request.
    listeners.onNextServerMessage("get_friends_list", bind(this, &MobileSocialPopup::markTraders));
    G::c2s->getFriendsList();
}

MobileSocialPopup::~MobileSocialPopup() = default;

void MobileSocialPopup::addList() {
    const double width = getEffectivePopupWidth();
    const auto list = add(make<GUIScrollView>(), {-width / 2, contentTop + rowPitch / 2 - 4});
    list->initialize({0, rowPitch}, MAX_VISIBLE_SLOTS);
    // Rows scrolled past the top would lie behind the title bar, so the two positions above the
    // first are fully transparent.
    for (const int above : {-2, -1}) list->setPositionParams(above, {{"alpha", 0}});
    list->addScrollableItem(make<InviteFriendsSlot>(width));
    drag_ = make<ListDrag>(list);
    inGameGroup_ = make<GroupsContainer>(list, width);
    socialGroup_ = make<GroupsContainer>(list, width);
}

void MobileSocialPopup::addHomeButton() {
    const double left = -getEffectivePopupWidth() / 2;
    addButton("go_home", "button_mobile_green_ipad", buttonPlace({left + 10, -313, 172, 58}),
              "%i{currency_home} " + G::cnt->getLockit(homeText), bind(this, &MobileSocialPopup::goHome));
}

void MobileSocialPopup::updateGroups() {
    Friends::List social, inGame;
    // A neighbour without an occupied slot counts as a social friend, one with a slot as an
    // in-game neighbour.
    for (const Ref<FriendData>& neighbour : Friends::getNeighboursCopy())
        (neighbour->occupiedSlot.empty() ? social : inGame).push_back(neighbour);
    // The tutor comes on top of the real neighbours, so this group is never empty and always has a
    // title.
    inGame.push_back(tutor_);

    // The social group is filled first because a group without rows starts at the end of the list;
    // at the first filling it thus stands above the in-game one.
    socialGroup_->setTitle(G::cnt->getLockit(socialFriendsText) + " (" + std::to_string(social.size()) + ")");
    socialGroup_->setFriends(social);
    // The tutor counts as a taken place too: 4 neighbours, the tutor and 3 empty slots read "5/8".
    const int places = int(inGame.size()) + Friends::getEmptySlotsCount();
    inGameGroup_->setTitle(G::cnt->getLockit(neighboursText) + " (" + std::to_string(inGame.size()) + "/" +
                           std::to_string(places) + ")");
    inGameGroup_->setFriends(inGame);
    // Must come after setFriends, which resets the free places of the rows.
    inGameGroup_->setFreePlaces(Friends::getEmptySlotsCount());
}

void MobileSocialPopup::markTraders(const Value& answer) {
    for (const Value& entry : answer["friend_list"].items()) {
        const Value ask = entry["trading_ask"][0];
        // An entry whose first ask is not a list offers no trade and leaves its card unmarked.
        if (!ask.isList()) continue;
        for (const Ref<GroupsContainer>& group : {inGameGroup_, socialGroup_})
            if (const auto village = group->getVillage(entry["player_id"].toText()))
                village->setTradingData(ask[0].toText(), ask[1].toInt64());
    }
}

// Not by `handleClose`: what a quest waits to do in a friend's village stays.
void MobileSocialPopup::goHome() {
    answer(unowned([] {
        // Checked when the answer runs, not at the tap: without a visitee there is nowhere to
        // return from.
        if (!G::visitMgr->visiteeId.empty()) G::visitMgr->returnHome();
    }));
}

void MobileSocialPopup::handleClose() {
    // With a player's info popup on top, closing takes away just that one; the list stays open and
    // the visit callback is kept.
    if (G::popwMgr->getCurrentPopupType() == PopupEnum::USER_INFO_POPUP) return G::popwMgr->removeCurrentPopup();
    // Leaving the list for good drops the action that waited for a visit, so that a later visit
    // does not set it off.
    G::visitMgr->friendVisitedCallback = nullptr;
    MobilePopupWindow::handleClose();
}

}  // namespace fern
